export const AccountPlatform = {
  MT4: 'MT4',
  MT5: 'MT5',
} as const;
export type AccountPlatform = (typeof AccountPlatform)[keyof typeof AccountPlatform];
