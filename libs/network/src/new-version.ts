import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';

/** The content of a toast: a part of the page is gone from the server, because the next release is there. */
@Component({
  selector: 'lib-new-version',
  imports: [TranslocoPipe],
  template: `
    {{ 'failure_outdated' | transloco }}
    <button type="button" (click)="reload()">{{ 'failure_reload' | transloco }}</button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--spacing-2xl);
    }
    button {
      flex: none;
      font-weight: 600;
      text-decoration: underline;
      white-space: nowrap;
    }
  `,
})
export class NewVersionComponent {
  protected reload(): void {
    location.reload();
  }
}
