// Offered to applications that are built elsewhere; no page here needs these.
import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Logger, SchemaValidatorService } from '@wv/core/data-access';
import { drawQrCode } from '@wv/design-system/qr-code';
import { type Observable, map } from 'rxjs';
import { PlainForm } from './forms/plain-forms';
import { TrustedDevicesApiService, type UserDevice } from './security/trusted-devices-api.service';
import { type LegalTerms, LegalTermsSchema } from './support/legal-terms-api.service';

export * from './input-aids/phone-verification';
export * from './profile/progress-bar-step-state';

@Service()
export class LegalTermApiMapper {
  private readonly validator = inject(SchemaValidatorService);

  fromResponse(answer: unknown): LegalTerms {
    return this.validator.validate(LegalTermsSchema, answer, { endpoint: API.users.legalTerms });
  }
}

/** Draws QR codes as pictures. Our own pages use `wv-ion-qr-code`. */
@Service()
export class QrCodeGeneratorService {
  private readonly logger = inject(Logger);

  /** Returns the picture's address for each text, or an empty one for a text that is too long. */
  generateQRCodeSource(texts: Observable<string>): Observable<string> {
    return texts.pipe(
      map((text) => {
        try {
          return drawQrCode(text);
        } catch (error) {
          this.logger.error('Could not generate QR Code', error);
          return '';
        }
      }),
    );
  }
}

@Service()
export class TrustedDeviceStatusApiService {
  private readonly devices = inject(TrustedDevicesApiService);

  updateDeviceStatus(change: { deviceKey: string; trust: boolean }): Observable<UserDevice[]> {
    return this.devices.updateDeviceStatus(change);
  }
}

export const WalletTransactionType = {
  RAF: 'RAF',
  AUTO_REBATE: 'AUTO_REBATE',
  CAMPAIGN_REBATE: 'CAMPAIGN_REBATE',
  COMPETITIONS: 'COMPETITIONS',
  WITHDRAWAL: 'WITHDRAWAL',
  SOCIAL_TRADING: 'SOCIAL_TRADING',
  ADJUSTMENT: 'ADJUSTMENT',
} as const;
export type WalletTransactionType = (typeof WalletTransactionType)[keyof typeof WalletTransactionType];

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
