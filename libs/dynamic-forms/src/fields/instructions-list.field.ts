import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { ClipboardDirective } from '@wv/design-system/clipboard';
import { IconComponent } from '@wv/design-system/icon';
import { ActionButtonsEventService } from '../actions/action-buttons-event.service';
import { AssetsPipe } from '@wv/domains/shared/ui';
import type { Instruction } from '../description/form-description';
import { FieldComponent } from './field';

/** How to pay or proceed, line by line, with buttons that copy and print. */
@Component({
  selector: 'wv-form-instructions-list-field',
  imports: [AssetsPipe, ButtonComponent, ClipboardDirective, IconComponent, TranslocoPipe],
  templateUrl: './instructions-list.field.html',
  styleUrl: './instructions-list.field.css',
})
export class InstructionsListFieldComponent extends FieldComponent {
  private readonly events = inject(ActionButtonsEventService);

  protected get entries(): (Instruction | string)[] {
    return (this.props.list ?? []) as (Instruction | string)[];
  }

  protected get canPrint(): boolean {
    const { printButton } = this.props;
    const isPrintable = this.entries.some((entry) => typeof entry !== 'string' && entry.printable === true);
    return isPrintable && !!printButton && !printButton.hidden;
  }

  protected asInstruction(entry: Instruction | string): Instruction | null {
    return typeof entry === 'string' ? null : entry;
  }

  protected print(originalEvent: Event): void {
    this.events.dispatchActionEvent({ originalEvent, action: { code: 'print', data: this.entries } });
  }
}
