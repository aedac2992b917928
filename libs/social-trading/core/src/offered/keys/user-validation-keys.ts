import { keys } from '../../keys/keys';

export const UserValidationKeys = keys(
  'userValidation',
  `
    invalidAccountHeader invalidAccountText invalidAccountAction onlyDemoAccountsHeader onlyDemoAccountsText
    onlyDemoAccountsAction
  `,
);
