import { Component, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { Dispatcher, Events, event } from '@ngrx/signals/events';
import { ButtonComponent } from '@wv/design-system/button';
import { InputComponent } from '@wv/design-system/text-input';
import { firstValueFrom } from 'rxjs';
import { type Wish, wishes } from './wishes';

/** Has things done for the client by events alone, and says how each ended. */
@Component({
  selector: 'sample-page',
  imports: [ButtonComponent, InputComponent, ReactiveFormsModule],
  template: `
    @for (each of forms; track each.wish) {
      <form [formGroup]="each.form" (ngSubmit)="send(each.wish, each.form.getRawValue())">
        @for (name of each.names; track name) {
          <wv-ion-input floatingLabel size="56" [label]="name" [formControlName]="name" />
        }
        <button wvIonButton size="56" buttonHierarchy="border">{{ each.wish.name }}</button>
        <output>{{ ends()[each.wish.name] }}</output>
      </form>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--spacing-3xl);
      max-inline-size: 640px;
      padding: var(--gutter);
    }
    form {
      display: grid;
      gap: var(--spacing-md);
    }
  `,
})
export class SamplePage {
  private readonly dispatcher = inject(Dispatcher);
  private readonly events = inject(Events);
  protected readonly ends = signal<Readonly<Record<string, string>>>({});

  protected readonly forms = wishes.map((wish) => ({
    wish,
    names: Object.keys(wish.details),
    form: new FormGroup(
      Object.fromEntries(
        Object.entries(wish.details).map(([name, value]) => [name, new FormControl(value, { nonNullable: true })]),
      ),
    ),
  }));

  protected async send({ name, asks, details, payloadOf, done, failed }: Wish, entered: Wish['details']): Promise<void> {
    const tell = (end: string) => this.ends.update((ends) => ({ ...ends, [name]: end }));
    const sent = Object.fromEntries(
      Object.entries(entered).map(([key, value]) => [key, typeof details[key] === 'number' ? Number(value) : value]),
    );
    tell('…');
    const ended = firstValueFrom(this.events.on(event(done), event(failed)));
    this.dispatcher.dispatch({ type: asks, payload: payloadOf?.(sent) ?? sent });
    tell((await ended).type === done ? 'Done' : 'Not done');
  }
}
