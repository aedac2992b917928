import { API } from '@wv/core/config';
import type { FormAnswers, FormDescription } from '@wv/dynamic-forms';
import type { Observable } from 'rxjs';
import { FormApiService } from './form-api.service';

/** A request's address, and the log entry for its failure. */
type Call = readonly [path: string, tag: string];
interface Row {
  load: Call;
  submit: Call;
  method?: 'post';
}

const { users } = API;

/** Each of these changes one trading account. */
const ACCOUNT_FORMS = {
  rename: {
    load: [users.renameTradingAccountForm, '[ACM] error in getRenameTradingAccountForm:'],
    submit: [users.renameTradingAccountFormSubmit, '[ACM] error in renameTradingAccount: '],
  },
  leverage: {
    load: [users.changeLeverageForm, '[ACM] error in getChangeLeverageFormData:'],
    submit: [users.submitChangeLeverageForm, '[ACM] error in submitChangeLeverageForm:'],
  },
  demoBalance: {
    load: [users.setBalanceForm, '[ACM] error in getSetBalanceForm:'],
    submit: [users.submitSetBalanceForm, '[ACM] error in submitSetBalanceForm:'],
  },
  tradingPassword: {
    load: [users.changePasswordForm, '[ACM] error in getChangePasswordForm:'],
    submit: [users.submitChangePassword, '[ACM] error in submitChangePasswordFormData: '],
  },
  readonlyPassword: {
    load: [users.passwordReadonlyForm, '[ACM] error in getPasswordReadonlyForm:'],
    submit: [users.passwordReadonlyFormSubmit, '[ACM] error in savePasswordReadonly: '],
  },
} satisfies Record<string, Row>;
export type AccountFormName = keyof typeof ACCOUNT_FORMS;

const FORMS = {
  ...ACCOUNT_FORMS,
  taxes: {
    load: [users.crsForm, '[ACM] error in getCrsFormData:'],
    submit: [users.crsSubmit, '[ACM] error in saveCrsFormData:'],
  },
  nationality: {
    load: [users.mifidForm, '[ACM] error in getMifidForm:'],
    submit: [users.mifidFormSubmit, '[ACM] error in saveMifidFormData:'],
  },
  swapFree: {
    load: [users.islamicAccountForm, '[ACM] error in getIslamicAccountWebForm:'],
    submit: [users.submitIslamicAccountUpdate, '[ACM] error in updateIslamicAccount:'],
    method: 'post',
  },
} satisfies Record<string, Row>;

type FormName = keyof typeof FORMS;
type AccountOf<Name> = Name extends AccountFormName ? [account: number] : [account?: never];

/** A form that needs nothing but its two addresses. One that needs more gets a `FormApiService` of its own. */
export class PlainForm<Name extends FormName> extends FormApiService {
  private readonly row: Row;

  constructor(name: Name) {
    super();
    this.row = FORMS[name];
  }

  /** Without an account, for the one in use. */
  readonly load = (...[account]: Partial<AccountOf<Name>>): Observable<FormDescription> => this.read(...this.row.load, account);

  readonly submit = (answers: FormAnswers, ...[account]: AccountOf<Name>): Observable<unknown> => {
    const [path, tag] = this.row.submit;
    return this.write(path, answers, tag, { account, method: this.row.method });
  };
}

/** The calls of one screen's form, with flags of its own for what is in progress. */
export const injectForm = <Name extends FormName>(name: Name): PlainForm<Name> => new PlainForm(name);
