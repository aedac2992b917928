import { Component, computed, inject, input } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { ClipboardDirective } from '@wv/design-system/clipboard';
import { IconComponent } from '@wv/design-system/icon';
import { ModalComponent, ModalHeaderDirective } from '@wv/design-system/modal';
import { InputComponent } from '@wv/design-system/text-input';
import { NewsModalService } from './news-modal.service';
import { ShareLinkSocialComponent } from './share-link-social';
import { SHARE_OPTIONS, type ShareOption } from './share-options';

/** The link of an article, to copy or to post. */
@Component({
  selector: 'wv-share-link-modal',
  imports: [
    ButtonComponent,
    ClipboardDirective,
    IconComponent,
    InputComponent,
    ModalComponent,
    ModalHeaderDirective,
    ReactiveFormsModule,
    ShareLinkSocialComponent,
    TranslocoPipe,
  ],
  templateUrl: './share-link-modal.html',
  styleUrl: './share-link-modal.css',
})
export class ShareLinkModalComponent {
  readonly articleLink = input.required<string>();
  private readonly modals = inject(NewsModalService);
  protected readonly options = Object.keys(SHARE_OPTIONS) as ShareOption[];
  protected readonly link = computed(() => new FormControl({ value: this.articleLink(), disabled: true }));

  protected onClose(): void {
    void this.modals.closeModal();
  }
}
