export const AccountType = { Real: 'Real', Demo: 'Demo' } as const;
export type AccountType = (typeof AccountType)[keyof typeof AccountType];

/** The translation keys of the types. */
export const AccountTypeLabels = {
  [AccountType.Real]: 'view_account_info_label_real',
  [AccountType.Demo]: 'view_account_info_label_demo',
} as const satisfies Record<AccountType, string>;
