import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonApp } from '@ionic/angular/ion-app';
import { provideIonicAngular } from '@ionic/angular/provide';
import { provideTestTexts } from '@wv/testing';
import { page } from 'vitest/browser';
import { GlobalBannerDirective } from '../offered/global-banner.directive';
import { GlobalBannerComponent } from './global-banner';

@Component({
  imports: [GlobalBannerComponent, GlobalBannerDirective, IonApp],
  template: `
    <ion-app style="position: absolute"></ion-app>
    @if (exists()) {
      <div style="position: absolute" [wvGlobalBanner]="banner" [isBannerOpened]="isOpen()">
        <wv-global-banner #banner [text]="text()" (closeBanner)="isOpen.set(false)" />
      </div>
    }
  `,
})
class Page {
  readonly exists = signal(true);
  readonly isOpen = signal(false);
  readonly text = signal('Markets close early today');
}

it.each([
  { width: 1280, edge: 'top', other: 'bottom' },
  { width: 390, edge: 'bottom', other: 'top' },
] as const)('at a width of $width pushes the application away from the $edge, until it closes or goes', async (place) => {
  const { width, edge, other } = place;
  await page.viewport(width, 800);
  TestBed.configureTestingModule({
    providers: [provideTestTexts(), provideIonicAngular({})],
  });
  const { componentInstance: host, nativeElement } = TestBed.createComponent(Page);
  const { style } = (nativeElement as HTMLElement).querySelector('ion-app') as HTMLElement;
  const offsets = () => [style[edge], style[other], style.getPropertyValue('--global-banner-height')];
  const height = () => `${(nativeElement as HTMLElement).querySelector<HTMLElement>('.banner')?.offsetHeight}px`;
  await expect.poll(offsets).toEqual(['0px', '0px', '0px']);

  host.isOpen.set(true);
  await expect.poll(offsets).toEqual([height(), '0px', height()]);
  await page.getByRole('button').click();
  await expect.poll(offsets).toEqual(['0px', '0px', '0px']);
  await expect.element(page.getByText('Markets close early today')).not.toBeVisible();

  host.isOpen.set(true);
  await expect.poll(() => offsets()[0]).toBe(height());
  host.exists.set(false);
  await expect.poll(offsets).toEqual(['0px', '0px', '0px']);
});
