import { PANEL_PATHS } from '@wv/core/config';

/** Where a client goes on after answering the risk questionnaire. */
export const AccountManagementPath = {
  ChangeLeverage: PANEL_PATHS.changeLeverage,
  CreateRealAccount: PANEL_PATHS.createRealAccount,
  CreateDemoAccount: PANEL_PATHS.createDemoAccount,
} as const;
export type AccountManagementPath = (typeof AccountManagementPath)[keyof typeof AccountManagementPath];
