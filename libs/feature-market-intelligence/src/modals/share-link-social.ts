import { Component, computed, input } from '@angular/core';
import { ButtonComponent } from '@wv/design-system/button';
import { SHARE_OPTIONS, type ShareOption } from './share-options';

/** Posts an article's link on one social network, in a window of that network. */
@Component({
  selector: 'wv-share-link-social',
  imports: [ButtonComponent],
  template: `
    <a wvIonButton buttonHierarchy="border" size="40" target="_blank" rel="noopener noreferrer" [href]="address()">
      {{ option() }}
    </a>
  `,
})
export class ShareLinkSocialComponent {
  readonly option = input.required<ShareOption>();
  readonly articleLink = input.required<string>();
  protected readonly address = computed(() =>
    SHARE_OPTIONS[this.option()].replace('{link}', encodeURIComponent(this.articleLink())),
  );
}
