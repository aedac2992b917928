import { Directive, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { FieldType, type FieldTypeConfig, FormlyConfig } from '@ngx-formly/core';
import type { FieldSize } from '@wv/design-system/field';
import type { ErrorMessages } from '@wv/design-system/form-errors';
import { isTimeToTell } from '@wv/design-system/value-control';
import { messageOf } from './messages';

/** What a description can say of every field. */
export interface CommonProps {
  label?: string;
  placeholder?: string;
  /** A key, or what gives the text itself. */
  hint?: string | (() => string);
  required?: boolean;
  disabled?: boolean;
  /** The texts are shown as they are, not looked up. */
  bypassTranslation?: boolean;
  floatingLabel?: boolean;
  /** Room for the error and the hint below the control; the wrapper "empty" shows errors too. */
  footer?: boolean;
  size?: FieldSize;
}

/** What the fields of the registry have in common. */
@Directive()
export abstract class Field<Props extends object = object> extends FieldType<FieldTypeConfig<CommonProps & Props>> {
  private readonly texts = inject(TranslocoService);
  private readonly config = inject(FormlyConfig);
  private shown: ErrorMessages = {};

  protected get hint(): string {
    const { hint } = this.props;
    return typeof hint === 'function' ? hint() : this.text(hint);
  }

  protected get messages(): ErrorMessages {
    const messages = messageOf(this.field, this.config);
    // A field that has just appeared isn't wrong yet: without words, its error isn't shown.
    if (!isTimeToTell(this.formControl)) for (const name of Object.keys(messages)) messages[name] = '';
    // Keeps the same object while its content is the same: a new one would redraw the control.
    if (JSON.stringify(messages) !== JSON.stringify(this.shown)) this.shown = messages;
    return this.shown;
  }

  /** The text of a key, or the key itself where the description brings its own texts. */
  protected text(key: string | undefined, isPlain = !!this.props.bypassTranslation): string {
    return !key || isPlain ? (key ?? '') : this.texts.translate(key);
  }
}
