import { provideHttpClient } from '@angular/common/http';
import { Component, signal } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular/provide';
import { provideTransloco } from '@jsverse/transloco';
import { provideLogging } from '@wv/core/data-access';
import { DynamicFormComponent, type FormDescription, FormType } from '@wv/dynamic-forms';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { provideUserStoreMock } from '@wv/tokens/user';
import * as z from 'zod/mini';

z.config({ jitless: true });

@Component({
  selector: 'bench-form',
  imports: [DynamicFormComponent],
  template: `
    @if (description(); as description) {
      <wv-dynamic-form [formData]="description" [formType]="formType" />
    }
  `,
})
class Form {
  readonly description = signal<FormDescription | undefined>(undefined);
  protected readonly formType = FormType.DynamicFormModal;
}

class NoTexts {
  getTranslation = async () => ({});
}

const application = bootstrapApplication(Form, {
  providers: [
    provideHttpClient(),
    provideLogging(),
    provideAuthServiceMock(),
    provideUserStoreMock(),
    provideIonicAngular({ useSetInputAPI: true, mode: 'ios' }),
    provideTransloco({ config: { availableLangs: ['en'], defaultLang: 'en' }, loader: NoTexts }),
  ],
});

const nextFrame = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/** Takes the gateway's answer; done when the form has been drawn and can be filled in. Returns how many ms that took. */
async function showForm(answer: string) {
  const [root] = (await application).components;
  const began = performance.now();
  (root.instance as Form).description.set(JSON.parse(answer));
  do await nextFrame();
  while (!document.querySelector('input') || document.querySelector('[aria-busy]'));
  return performance.now() - began;
}

Object.assign(globalThis, { showForm });
