import { Component } from '@angular/core';
import { getAssetsPath } from '@wv/core/util';
import { MotionAnimationComponent } from './motion-animation';

@Component({
  selector: 'wv-motion-animation-gallery',
  imports: [MotionAnimationComponent],
  template: '<wv-motion-animation [params]="{ src, artboard: \'Account Review Swap\', autoplay: true }" />',
})
export default class MotionAnimationGallery {
  protected readonly src = getAssetsPath('icons/riv/account-review-swap.riv', 'host');
}
