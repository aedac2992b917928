import { Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';

/** For forms that ask for the password that clients log in with: the way to a new one. */
@Component({
  selector: 'app-forgotten-password-link',
  imports: [RouterLink, TranslocoPipe],
  template: `
    <a class="finger-target" [routerLink]="'/' + forgotten" (click)="sidebar.close()">
      {{ 'log_in_password_forgotten' | transloco }}
    </a>
  `,
  styles: `
    a {
      display: block;
      margin-block-end: var(--spacing-lg);
      color: var(--text-brand);
      font: 600 var(--type-sm);
    }
  `,
})
export class ForgottenPasswordLinkComponent {
  protected readonly sidebar = inject(SidebarService);
  protected readonly forgotten = PATHS.forgotRequest;
}
