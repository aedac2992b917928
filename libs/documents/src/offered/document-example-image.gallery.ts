import { Component } from '@angular/core';
import { getAssetsPath } from '@wv/core/util';
import { DocumentExampleImageComponent } from './document-example-image';

@Component({
  selector: 'app-document-example-image-gallery',
  imports: [DocumentExampleImageComponent],
  template: `
    <div class="grid">
      <app-document-example-image alt="A flag" [imageSrc]="flag" />
      <app-document-example-image alt="A picture that is gone" imageSrc="gone.png" />
    </div>
  `,
})
export default class DocumentExampleImageGallery {
  protected readonly flag = getAssetsPath('flags/DE.svg', 'host');
}
