import { Component, DestroyRef, type OnInit, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { SearchComponent } from '@wv/design-system/search-field';
import { debounceTime } from 'rxjs';
import { Field } from '../../fields/field';

interface SearchProps {
  /** How long the client has to pause, in ms, before the form hears of the text. */
  debounce?: number;
  type?: string;
  showLabel?: boolean;
  /** Shows a cross behind the box and is called when that is pressed. */
  click?: (field: FormlyFieldConfig) => void;
}

/** A search term, which reaches the form once the client pauses. */
@Component({
  selector: 'common-form-search-pwa',
  imports: [ButtonComponent, IconComponent, ReactiveFormsModule, SearchComponent],
  template: `
    <wv-ion-search
      [formControl]="box"
      [label]="text(props.label)"
      [showLabel]="props.showLabel"
      [placeholder]="text(props.placeholder)"
      [type]="props.type ?? 'text'"
      [size]="props.size ?? '40'"
      [footer]="props.footer"
      [hint]="hint"
      (focusout)="formControl.markAsTouched()"
    />
    @if (props.click; as click) {
      <button wvIonButton type="button" buttonHierarchy="transparentBg" (click)="click(field)">
        <wv-ion-icon slot="icon-only" name="x" [size]="20" />{{ text('field_close_search', false) }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--spacing-md);
    }
    wv-ion-search {
      flex: 1;
    }
  `,
})
export class SearchField extends Field<SearchProps> implements OnInit {
  protected readonly box = new FormControl('', { nonNullable: true });
  private readonly destroyed = inject(DestroyRef);

  ngOnInit(): void {
    const { formControl, box } = this;
    box.setValue(formControl.value ?? '');
    const follow = () => box[formControl.disabled ? 'disable' : 'enable']({ emitEvent: false });
    follow();
    const whileShown = takeUntilDestroyed<string | null>(this.destroyed);
    // Also what the form writes passes through the pause, so that a text typed just before a reset doesn't come back.
    formControl.valueChanges.pipe(whileShown).subscribe((text) => {
      if ((text ?? '') !== box.value) box.setValue(text ?? '');
    });
    formControl.statusChanges.pipe(takeUntilDestroyed(this.destroyed)).subscribe(follow);
    box.valueChanges.pipe(debounceTime(this.props.debounce ?? 0), whileShown).subscribe((text) => {
      if (text === (formControl.value ?? '')) return;
      formControl.setValue(text);
      formControl.markAsDirty();
    });
  }
}
