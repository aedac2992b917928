import { keys } from './keys';

export const UserValidationKeys = keys(
  'userValidation',
  `
    invalidAccountHeader invalidAccountText invalidAccountAction onlyDemoAccountsHeader onlyDemoAccountsText
    onlyDemoAccountsAction
  `,
);
