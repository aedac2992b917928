import { Service, inject } from '@angular/core';
import { Logger } from '@wv/core/data-access';
import { drawQrCode } from '@wv/design-system/qr-code';
import { type Observable, map } from 'rxjs';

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
