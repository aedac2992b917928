/** Words that stand one after the other, on any number of lines. */
type Word<Text, Found = never> = Text extends `${infer First} ${infer Rest}`
  ? Word<Rest, Found | WithoutBreak<First>>
  : Exclude<Found | WithoutBreak<Text>, ''>;
type WithoutBreak<Text> = Text extends `${infer Only}\n` ? Only : Text;

/** From each word to its text's key, "group.word". Where a key follows another rule, `others` has it. */
export const keys = <
  const Group extends string,
  const Words extends string,
  const Others extends KeyTable = Record<never, never>,
>(
  group: Group,
  words: Words,
  others?: Others,
) =>
  ({ ...Object.fromEntries(words.match(/\S+/g)?.map((word) => [word, `${group}.${word}`]) ?? []), ...others }) as {
    readonly [Member in Word<Words> & string]: `${Group}.${Member}`;
  } & Others;

export type KeyTable = Readonly<Record<string, string>>;

/** The key of a value that the gateway names, or nothing. */
export const enumToTranslationKey = (value: unknown, table: KeyTable): string | undefined =>
  Object.hasOwn(table, String(value)) ? table[String(value)] : undefined;
