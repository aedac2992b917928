import { Component, inject, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent, IconButtonDirective } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { PANELS } from '../copy/panels';
import type { OwnStrategy } from './own-strategy';

/** The way to a strategy's form, for its manager. It may stand in a card that can be pressed itself. */
@Component({
  selector: 'common-edit-strategy',
  imports: [ButtonComponent, IconButtonDirective, IconComponent, TranslocoPipe],
  template: `
    <button wvIonButton wvIonIconButton type="button" buttonHierarchy="border" size="32" (click)="openDialog($event)">
      <wv-ion-icon slot="icon-only" name="edit-03" [size]="16" />{{ 'manager_edit' | transloco: { name: strategy().name } }}
    </button>
  `,
})
export class EditStrategyComponent {
  readonly strategy = input.required<OwnStrategy>();
  private readonly panel = inject(SidebarService);

  async openDialog(event: Event): Promise<void> {
    event.preventDefault();
    event.stopPropagation();
    const componentInputs = { strategy: this.strategy() };
    await this.panel.open(await PANELS.editStrategy(), { componentInputs });
  }
}
