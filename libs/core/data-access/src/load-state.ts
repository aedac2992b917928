export const LoadState = { Success: 0, Error: 1 } as const;
export type LoadState = (typeof LoadState)[keyof typeof LoadState];
