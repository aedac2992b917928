export const FormType = {
  ProfileCreation: 'ProfileCreation',
  ProfileCompletion: 'ProfileCompletion',
  ProfileConversion: 'ProfileConversion',
  CreateNewAccount: 'CreateNewAccount',
  SetReadonlyPassword: 'SetReadonlyPassword',
  CloseAccount: 'CloseAccount',
  ChangeLeverage: 'ChangeLeverage',
  ChangeTradingAccountPassword: 'ChangeTradingAccountPassword',
  ChangeProfilePassword: 'ChangeProfilePassword',
  RenameTradingAccount: 'RenameTradingAccount',
  MIFIR: 'MIFIR',
  CRS: 'CRS',
  RBA: 'RBA',
  RBACompleted: 'RBAComplete',
  SetBalance: 'SetBalance',
  Deposit: 'Deposit',
  RequestIslamicAccount: 'RequestIslamicAccount',
  Withdrawal: 'Withdrawal',
  RegisterWallet: 'RegisterWallet',
  RegisterWalletStatus: 'RegisterWalletStatus',
  DynamicFormModal: 'DynamicFormModal',
  ResetPassword: 'ResetPassword',
  LocalDepositorRegistration: 'LocalDepositorRegistration',
  W8ben: 'W8ben',
} as const;
export type FormType = (typeof FormType)[keyof typeof FormType];

/** The class that a kind of form gives to its fields, wrapper and buttons, by the member's name in `FormType`. */
export const FormStyleClass = {
  ProfileCreation: 'profile-creation-form',
  ProfileCompletion: 'profile-completion-form',
  ProfileConversion: 'profile-conversion-form',
  CreateNewAccount: 'create-new-account-form',
  SetReadonlyPassword: 'set-readonly-password-form',
  CloseAccount: 'close-account-form',
  ChangeLeverage: 'change-leverage-form',
  ChangeTradingAccountPassword: 'change-trading-account-password-form',
  ChangeProfilePassword: 'change-profile-password-form',
  RenameTradingAccount: 'rename-trading-account-form',
  MIFIR: 'mifir-form',
  CRS: 'crs-form',
  RBA: 'rba-form',
  RBACompleted: 'rba-completed',
  SetBalance: 'set-balance-form',
  Deposit: 'deposit-form',
  RequestIslamicAccount: 'request-islamic-account-form',
  Withdrawal: 'withdrawal-form',
  DynamicFormModal: 'dynamic-form-modal',
  ResetPassword: 'reset-password-form',
  W8ben: 'w8ben-form',
} as const;
export type FormStyleClass = (typeof FormStyleClass)[keyof typeof FormStyleClass];

const classes = new Map<string, FormStyleClass>(
  Object.entries(FormStyleClass).map(([member, style]) => [FormType[member as keyof typeof FormStyleClass], style]),
);

/** Nothing for the few kinds without a class. */
export const styleClassOf = (formType: FormType | undefined): FormStyleClass | '' => classes.get(formType ?? '') ?? '';
