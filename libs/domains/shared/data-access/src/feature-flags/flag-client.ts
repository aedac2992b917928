export type FlagValues = Readonly<Record<string, unknown>>;
/** For whom the flags are asked: one kind of context, or with the kind "multi" a member for each kind. */
export type FlagContext = Readonly<{ kind: string } & Record<string, unknown>>;

/** The remote flag service, as far as the application uses it. */
export interface FlagClient {
  waitForFlags(timeoutSeconds: number): Promise<FlagValues>;
  getContext(): FlagContext;
  identify(context: FlagContext): Promise<FlagValues>;
}
