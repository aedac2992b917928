import { Component, type OnInit, type Signal, effect, signal, untracked } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslocoPipe } from '@jsverse/transloco';
import { FieldWrapper, type FormlyFieldConfig } from '@ngx-formly/core';
import { ToggleComponent } from '@wv/design-system/toggle';

interface ToggleSectionProps {
  /** The key of its name. */
  readonly label: string;
  /** The controls of the same form that turning it off clears. */
  readonly clearWhenToggle?: readonly string[];
  /** Turns it on or off. Never off for a position whose targets are set: that would clear them. */
  readonly reset?: Signal<{ readonly checked: boolean }>;
}

/**
 * Fields that are only there while their switch is on. Forms know it by its registered name: the plain wrapper's element is
 * called the same.
 */
@Component({
  selector: 'common-form-empty-wrapper',
  imports: [FormsModule, ToggleComponent, TranslocoPipe],
  template: `
    <wv-ion-toggle [label]="props.label | transloco" [ngModel]="checked()" (ngModelChange)="set($event)" />
    @if (checked()) {
      <ng-container #fieldComponent />
    }
  `,
  styleUrl: './toggle-section.wrapper.css',
  host: { '[class.invalid]': 'form.invalid' },
})
export class ToggleSectionWrapperComponent extends FieldWrapper<FormlyFieldConfig<ToggleSectionProps>> implements OnInit {
  protected readonly checked = signal(false);

  constructor() {
    super();
    effect(() => {
      const reset = this.props.reset?.();
      if (reset) untracked(() => this.set(reset.checked));
    });
  }

  /** A switch that is off never hides a value that would be sent. */
  ngOnInit(): void {
    this.checked.set(!!this.props.clearWhenToggle?.some((name) => this.form.get(name)?.value));
  }

  protected set(isOn: boolean): void {
    if (!isOn) {
      for (const name of this.props.clearWhenToggle ?? []) this.form.get(name)?.setValue(null);
      this.form.updateValueAndValidity();
    }
    this.checked.set(isOn);
  }
}
