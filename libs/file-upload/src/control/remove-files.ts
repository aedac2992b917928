import { Component, input } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { followControl } from '@wv/design-system/value-control';

/** Takes back what was chosen in a `wv-file-upload` that can also stay empty. */
@Component({
  selector: 'wv-remove-files',
  imports: [ButtonComponent, TranslocoPipe],
  template: `
    @if (canRemove()) {
      <button wvIonButton type="button" size="24" buttonHierarchy="linkColor" (click)="control().reset()">
        {{ 'file_upload_remove' | transloco }}
      </button>
    }
  `,
  host: { '[hidden]': '!canRemove()' },
})
export class RemoveFilesComponent {
  readonly control = input.required<AbstractControl<readonly File[] | null>>();
  /** While a file is being uploaded, another button stops that. */
  protected readonly canRemove = followControl(
    () => this.control(),
    ({ value, pending }) => !!value?.length && !pending,
  );
}
