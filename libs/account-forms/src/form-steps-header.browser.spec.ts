import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import type { DynamicFormComponent } from '@wv/dynamic-forms';
import { provideTestTexts } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { page } from 'vitest/browser';
import { FormStepsHeaderComponent } from './form-steps-header';

it('names each step, counts it from its beginning, is never full before the last page is sent, and leads back page by page', async () => {
  TestBed.configureTestingModule({
    providers: [
      provideTestTexts({ form_step: 'Step {{ step }}', form_step_titled: 'Step {{ step }} of {{ steps }}: {{ title }}' }),
      provideIonicAngular({ useSetInputAPI: true }),
      provideAuthServiceMock(),
    ],
  });
  const form = {
    activeSection: signal(0),
    formData: signal({
      sections: [{ pages: [{ rows: [{ elements: [{ type: 'heading', text: 'About you' }] }] }, { rows: [] }, { rows: [] }] }],
    }),
  };
  const fixture = TestBed.createComponent(FormStepsHeaderComponent);
  const left = vi.fn();
  fixture.componentInstance.left.subscribe(left);
  fixture.componentRef.setInput('hasPageBefore', true);
  fixture.componentRef.setInput('form', form as unknown as DynamicFormComponent);
  const shows = (percentage: number) =>
    expect.poll(() => Math.round(Number(page.getByRole('progressbar').element().ariaValueNow))).toBe(percentage);

  await shows(33);
  await expect.element(page.getByRole('progressbar', { name: 'Step 1 of 3: About you' })).toBeInTheDocument();
  form.activeSection.set(2);
  await shows(90);
  const back = page.getByRole('button', { name: 'sidebar_back' });
  await back.click();
  await shows(67);
  // The browser's own button, which the frame passes on.
  const register = (priority: number, handler: (passOn: () => void) => void) => void handler(() => undefined);
  document.dispatchEvent(new CustomEvent('ionBackButton', { detail: { register } }));
  await shows(33);
  expect(left).not.toHaveBeenCalled();
  await back.click();
  expect(left).toHaveBeenCalledOnce();

  form.formData.set({ sections: [{ pages: [{ rows: [] }] }] });
  await expect.element(page.getByRole('progressbar')).not.toBeInTheDocument();
});
