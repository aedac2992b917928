import { Component, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { page } from 'vitest/browser';
import { showPanelPage } from './show-panel-page';

@Component({
  imports: [IonContent],
  template: '<ion-content><button type="button" (click)="isPressed.set(true)">Press</button></ion-content>',
})
class Settings {
  readonly isPressed = signal(false);
}

it('shows a page that can be clicked', async () => {
  const { componentInstance: settings } = await showPanelPage(Settings);
  await page.getByRole('button', { name: 'Press' }).click();
  expect(settings.isPressed()).toBe(true);
});
