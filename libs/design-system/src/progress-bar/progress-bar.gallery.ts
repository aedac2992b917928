import { Component } from '@angular/core';
import { SkeletonComponent } from '../skeleton';
import { SpinnerComponent } from '../spinner';
import { ProgressBarComponent } from './progress-bar';

@Component({
  selector: 'wv-progress-bar-gallery',
  imports: [ProgressBarComponent, SkeletonComponent, SpinnerComponent],
  template: `
    <div class="row"><wv-ion-progress-bar label="Documents checked" [progress]="68" /></div>
    <div class="row">
      <wv-ion-skeleton style="inline-size: 32px; block-size: 32px" />
      <wv-ion-skeleton style="inline-size: 120px" />
      <wv-ion-skeleton style="inline-size: 96px; block-size: 40px; --skeleton-border-radius: var(--radius-lg)" />
    </div>
    <div style="block-size: 160px"><wv-ion-spinner message="Opening your account" /></div>
  `,
})
export default class ProgressBarGallery {}
