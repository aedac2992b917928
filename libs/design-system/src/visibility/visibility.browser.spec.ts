import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { IonContent } from '@ionic/angular/ion-content';
import { page } from 'vitest/browser';
import { ObserveVisibilityContainerDirective, ObserveVisibilityDirective, ObserveVisibilityTabDirective } from '.';

@Component({
  imports: [IonContent, ObserveVisibilityContainerDirective, ObserveVisibilityDirective, ObserveVisibilityTabDirective],
  template: `
    <div style="position: relative; height: 400px">
      <ion-content #sections="visibilityContainer" wvIonObserveVisibilityContainer>
        <nav style="position: sticky; top: 0; display: flex; width: 200px; overflow: auto">
          @for (name of names; track name) {
            <button
              style="flex: none; width: 120px"
              [attr.aria-current]="sections.activeIndex() === $index"
              [wvIonObserveVisibilityTab]="$index"
            >
              {{ name }}
            </button>
          }
        </nav>
        @for (name of names; track name) {
          <section
            wvIonObserveVisibility
            style="height: 300px"
            (isVisible)="seen.push(name); sections.updateActiveSectionIndex($index)"
            (hasGotHidden)="seen.push('no ' + name)"
          ></section>
        }
        <footer style="height: 20px"></footer>
      </ion-content>
    </div>
  `,
})
class Facts {
  readonly names = ['Price', 'News', 'Hours', 'Costs'];
  readonly seen: string[] = [];
}

it('leads to a section, and follows the reader with the tab in view', async () => {
  TestBed.configureTestingModule({ providers: [provideIonicAngular({ useSetInputAPI: true })] });
  const { componentInstance, nativeElement } = TestBed.createComponent(Facts);
  await expect.poll(() => componentInstance.seen).toEqual(['Price']);
  const current = () => nativeElement.querySelector('[aria-current="true"]');
  const content = nativeElement.querySelector('ion-content');

  await page.getByRole('button', { name: 'News' }).click();
  expect(current()?.textContent.trim()).toBe('News');
  await expect.poll(() => componentInstance.seen.toSorted()).toEqual(['News', 'Price', 'no Price']);

  await new Promise((resolve) => setTimeout(resolve, 300)); // the way there has to end first
  await content.scrollToBottom(0);
  await expect.poll(() => current()?.textContent.trim()).toBe('Costs');
  const strip = nativeElement.querySelector('nav').getBoundingClientRect();
  await expect.poll(() => Math.round(current()?.getBoundingClientRect().right)).toBeLessThanOrEqual(Math.round(strip.right));
});
