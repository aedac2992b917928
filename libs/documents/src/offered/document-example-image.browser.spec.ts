import { TestBed } from '@angular/core/testing';
import { DocumentExampleImageComponent } from './document-example-image';

const drawing = (size: number) =>
  `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}"><rect width="9" height="9"/></svg>`;

it('holds the place of each picture until it has come', async () => {
  const { componentRef, nativeElement } = TestBed.createComponent(DocumentExampleImageComponent);
  const isWaiting = () => !!nativeElement.querySelector('wv-ion-skeleton');
  componentRef.setInput('alt', 'A bill');
  for (const size of [40, 60]) {
    componentRef.setInput('imageSrc', drawing(size));
    componentRef.changeDetectorRef.detectChanges();
    expect(isWaiting()).toBe(true);
    await vi.waitFor(() => expect(isWaiting()).toBe(false));
    expect(nativeElement.querySelector('img').getBoundingClientRect().width).toBe(size);
  }
});
