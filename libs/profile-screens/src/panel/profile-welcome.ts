import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BrandConfigService } from '@wv/domains/shared/data-access';
import { AvatarComponent } from '@wv/domains/shared/ui';
import { UserStore, injectClientName } from '@wv/domains/shared/user';

/** Greets the client, and says as whom they are signed in. */
@Component({
  selector: 'app-profile-welcome',
  imports: [AvatarComponent, TranslocoPipe],
  template: `
    <app-avatar />
    <div>
      @if (name().firstName; as firstName) {
        <h2>{{ welcome | transloco: { firstname: firstName } }}</h2>
      }
      <p [title]="email() ?? ''">{{ email() }}</p>
    </div>
  `,
  styles: `
    :host {
      --avatar-size: 48px;
      display: flex;
      align-items: center;
      gap: 14px;
      min-block-size: 64px;
    }
    div {
      min-inline-size: 0;
    }
    h2 {
      font: 600 var(--type-md);
    }
    p {
      overflow: hidden;
      color: var(--text-500);
      font: 400 var(--type-sm);
      text-overflow: ellipsis;
    }
  `,
})
export class ProfileWelcomeComponent {
  protected readonly name = injectClientName();
  protected readonly email = inject(UserStore).email;
  protected readonly welcome = inject(BrandConfigService).getTranslations()?.welcome ?? '';
}
