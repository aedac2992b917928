import { Service, inject } from '@angular/core';
import { Gateway } from '@wv/core/data-access';
import { type Observable, map, of } from 'rxjs';
import * as z from 'zod/mini';
import { ApiBaseUrlService } from './base-api.service';

@Service()
export class ImageBlobService extends ApiBaseUrlService {
  private readonly pictures = inject(Gateway);

  /** An address of the received picture in this page. The caller has to release it. */
  getImageSrc(address: string): Observable<string> {
    if (/^(data|blob):/i.test(address)) return of(address); // the page has it already
    // The gateway's own paths name their parameters by a colon.
    const call = { tag: '[SOCIAL TRADING] loading a picture', binary: true };
    return this.pictures
      .get(address.replace(/:(?=[a-z])/gi, '%3A'), z.instanceof(ArrayBuffer), call)
      .pipe(map((image) => URL.createObjectURL(new Blob([image]))));
  }
}
