import { ApplicationRef, Component, EnvironmentInjector, type Type, createComponent } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { createApplication } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular/provide';
import { CheckboxComponent } from '@wv/design-system/checkbox';
import { DatepickerComponent } from '@wv/design-system/datepicker';
import { DropdownComponent } from '@wv/design-system/dropdown';
import { InputComponent } from '@wv/design-system/text-input';

const options = ['Main account', 'Gold and indices', 'September showdown'];

/** Five controls of one row, with 40 rows on the page. */
class Form {
  protected readonly options = options;
  protected readonly rows = Array.from({ length: 40 }, (_, at) => ({
    name: new FormControl(`Account ${at}`),
    amount: new FormControl(1234.5 + at),
    account: new FormControl(options[at % 3]),
    day: new FormControl('2026-01-05'),
    agreed: new FormControl(at % 2 === 0),
  }));
}

@Component({
  selector: 'bench-controls',
  imports: [CheckboxComponent, DatepickerComponent, DropdownComponent, InputComponent, ReactiveFormsModule],
  template: `
    @for (row of rows; track row) {
      <wv-ion-input showLabel label="Name" [formControl]="row.name" />
      <wv-ion-input showLabel label="Amount" maskPattern="separator.2" [formControl]="row.amount" />
      <wv-ion-dropdown showLabel label="Account" [data]="options" [formControl]="row.account" />
      <wv-ion-datepicker showLabel label="Day" [formControl]="row.day" />
      <wv-ion-checkbox label="Agreed" [formControl]="row.agreed" />
    }
  `,
})
class Controls extends Form {}

@Component({
  selector: 'bench-natives',
  imports: [ReactiveFormsModule],
  template: `
    @for (row of rows; track row) {
      <label>Name <input [formControl]="row.name" /></label>
      <label>Amount <input inputmode="decimal" [formControl]="row.amount" /></label>
      <label>
        Account
        <select [formControl]="row.account">
          @for (option of options; track option) {
            <option>{{ option }}</option>
          }
        </select>
      </label>
      <label>Day <input type="date" [formControl]="row.day" /></label>
      <label>Agreed <input type="checkbox" [formControl]="row.agreed" /></label>
    }
  `,
})
class Natives extends Form {}

@Component({
  selector: 'bench-dropdown',
  imports: [DropdownComponent],
  template: '<wv-ion-dropdown isSearchEnabled label="Market" placeholder="Choose" [data]="markets" />',
})
class Markets {
  protected readonly markets = Array.from({ length: 2000 }, (_, at) => `Market ${at + 1}`);
}

const application = createApplication({ providers: [provideIonicAngular({ useSetInputAPI: true, mode: 'ios' })] });

/** Puts a component on the page and lays it out; returns the function that removes it. */
async function show(page: Type<unknown>) {
  const { injector } = await application;
  const environmentInjector = injector.get(EnvironmentInjector);
  const hostElement = document.body.appendChild(document.createElement('main'));
  const began = performance.now();
  const component = createComponent(page, { environmentInjector, hostElement });
  injector.get(ApplicationRef).attachView(component.hostView);
  injector.get(ApplicationRef).tick();
  const height = document.body.offsetHeight;
  return { took: performance.now() - began, height, remove: () => component.destroy() };
}

/** In ms, from nothing to a page whose layout is done. */
async function render(page: 'controls' | 'natives') {
  const { took, height, remove } = await show({ controls: Controls, natives: Natives }[page]);
  remove();
  return { took, height };
}

/** In ms for each key, to the frame that shows what it changed in the list. */
const answers: number[] = [];

async function showMarkets() {
  await show(Markets);
  let pressed = 0;
  addEventListener('keydown', ({ timeStamp }) => (pressed = timeStamp), { capture: true });
  new MutationObserver(() => {
    if (!pressed) return;
    const began = pressed;
    pressed = 0;
    // The timer runs after the frame has been drawn.
    requestAnimationFrame(() => setTimeout(() => answers.push(performance.now() - began)));
  }).observe(document.body, { childList: true, subtree: true, characterData: true });
}

Object.assign(globalThis, { render, showMarkets, answers });
