import { Pipe, type PipeTransform, inject } from '@angular/core';
import { Brand } from '@wv/domains/shared/config';
import { UserStore } from '@wv/domains/shared/user';

/** The key of a text, or one for each brand that has its own. */
export type DocumentInstruction = string | Partial<Record<Brand, string>>;

/** The key of the text for the client's brand, else of the main brand's. */
@Pipe({ name: 'documentInstruction' })
export class DocumentInstructionPipe implements PipeTransform {
  private readonly user = inject(UserStore);

  transform(instruction: DocumentInstruction): string | undefined {
    if (typeof instruction === 'string') return instruction;
    return instruction[this.user.brandName() || Brand.WV] || instruction[Brand.WV];
  }
}
