/** Where a client goes on who had to answer the risk questionnaire first. */
export const AccountManagementPath = {
  ChangeLeverage: 'member/change-leverage',
  CreateRealAccount: 'profile/register/real-account',
  CreateDemoAccount: 'profile/register/demo-account',
} as const;
export type AccountManagementPath = (typeof AccountManagementPath)[keyof typeof AccountManagementPath];
