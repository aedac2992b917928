import { Component } from '@angular/core';

/** A block in the shape of what is coming; the page gives it its size. */
@Component({
  selector: 'wv-ion-skeleton',
  template: '',
  styleUrl: './skeleton.css',
  host: { 'aria-hidden': 'true' },
})
export class SkeletonComponent {}
