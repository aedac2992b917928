import { Component, DestroyRef, ElementRef, type OnInit, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslocoPipe } from '@jsverse/transloco';
import { FieldWrapper } from '@ngx-formly/core';
import { IconComponent } from '@wv/design-system/icon';
import { ValidationMessageKeys, enumToTranslationKey } from '@wv/social-trading/core/keys';
import { startWith } from 'rxjs';

/** Lists every criterion of an answer below its field, met or not, while one of them fails. */
@Component({
  selector: 'common-form-multiple-errors-wrapper',
  imports: [IconComponent, TranslocoPipe],
  template: `
    <div
      [class]="
        (props['containerClass'] ?? '') + ' rounded-lg relative text-sm flex flex-col justify-center items-center px-[4px]'
      "
    >
      <div class="field" (click)="isOpen.set(true)"><ng-container #fieldComponent /></div>
      @if (isOpen() && isInvalid) {
        <ul aria-live="polite" (click)="isOpen.set(false)">
          @for (row of criteria; track row.name) {
            <li [class.met]="row.isMet">
              @if (row.key) {
                <wv-ion-icon [name]="row.isMet ? 'check' : 'x'" [size]="14" />
                {{ row.key | transloco }}
              }
            </li>
          }
        </ul>
      }
    </div>
  `,
  styleUrl: '../../../fields/wrappers/multiple-errors.css',
  host: { class: 'wv-multiple-errors-tooltip', '(document:click)': 'closeOutside($event)' },
})
export class MultipleErrorsWrapper extends FieldWrapper implements OnInit {
  protected readonly isOpen = signal(false);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyed = inject(DestroyRef);

  protected get isInvalid(): boolean {
    return this.formControl.invalid && !!this.formControl.errors;
  }

  protected get criteria() {
    const errors: [string, unknown][] = Object.entries(this.formControl.errors ?? {});
    return errors
      .sort(([one], [other]) => (one < other ? -1 : 1))
      .map(([name, fails]) => ({ name, isMet: !fails, key: enumToTranslationKey(name, ValidationMessageKeys) }));
  }

  ngOnInit(): void {
    this.formControl.statusChanges
      .pipe(startWith('VALID'), takeUntilDestroyed(this.destroyed))
      .subscribe((status) => this.isOpen.set(status === 'INVALID' && this.isInvalid));
  }

  protected closeOutside({ target }: Event): void {
    if (!this.host.querySelector('.field')?.contains(target as Node)) this.isOpen.set(false);
  }
}
