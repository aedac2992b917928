import { Service } from '@angular/core';
import { PlainForm } from '../forms/plain-forms';

@Service({ autoProvided: false })
export class RenameTradingAccountApiService extends PlainForm<'rename'> {
  readonly getRenameTradingAccountForm = this.load;
  readonly renameTradingAccount = this.submit;

  constructor() {
    super('rename');
  }
}

@Service({ autoProvided: false })
export class ChangeLeverageApiService extends PlainForm<'leverage'> {
  readonly getChangeLeverageFormData = this.load;
  readonly submitChangeLeverageForm = this.submit;

  constructor() {
    super('leverage');
  }
}

@Service({ autoProvided: false })
export class SetBalanceApiService extends PlainForm<'demoBalance'> {
  readonly getSetBalanceForm = this.load;
  readonly submitSetBalanceForm = this.submit;

  constructor() {
    super('demoBalance');
  }
}

@Service({ autoProvided: false })
export class ChangeTradingAccountPasswordApiService extends PlainForm<'tradingPassword'> {
  readonly getChangePasswordForm = this.load;
  readonly submitChangePasswordFormData = this.submit;

  constructor() {
    super('tradingPassword');
  }
}

@Service({ autoProvided: false })
export class PasswordReadonlyService extends PlainForm<'readonlyPassword'> {
  readonly getPasswordReadonlyForm = this.load;
  readonly savePasswordReadonly = this.submit;

  constructor() {
    super('readonlyPassword');
  }
}

@Service({ autoProvided: false })
export class CrsApiService extends PlainForm<'taxes'> {
  readonly getCrsFormData = this.load;
  readonly saveCrsFormData = this.submit;

  constructor() {
    super('taxes');
  }
}

@Service({ autoProvided: false })
export class MifidApiService extends PlainForm<'nationality'> {
  readonly getMifidForm = this.load;
  readonly saveMifidFormData = this.submit;

  constructor() {
    super('nationality');
  }
}

@Service({ autoProvided: false })
export class IslamicAccountApiService extends PlainForm<'swapFree'> {
  readonly getIslamicAccountWebForm = this.load;
  readonly updateIslamicAccount = this.submit;

  constructor() {
    super('swapFree');
  }
}
