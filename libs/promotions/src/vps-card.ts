import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { getAssetsPath } from '@wv/core/util';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';

/** What a private server can be. */
export const VpsType = { Standard: 'standard', Premium: 'premium' } as const;
export type VpsType = (typeof VpsType)[keyof typeof VpsType];

const TEXTS = {
  [VpsType.Standard]: { title: 'vps_standardVPS', body: 'vps_standardVPSAvailable' },
  [VpsType.Premium]: { title: 'vps_premiumVPS', body: 'vps_freePremiumVPSAvailable' },
};

const iconOf = (tier: string) => getAssetsPath(`loyalty-program/icons/${tier}.webp`, 'host');

/** A private server, and who gets it. */
@Component({
  selector: 'wv-vps-card',
  imports: [SafeSanitisedHtmlPipe, TranslocoPipe],
  template: `
    <section class="card">
      <div>
        <h2>{{ texts[type()].title | transloco }}</h2>
        <p class="markup" [innerHTML]="texts[type()].body | transloco: icons | safeSanitisedHtml"></p>
      </div>
      <ng-content />
    </section>
  `,
  styleUrl: './card.css',
})
export class VpsCardComponent {
  readonly type = input.required<VpsType>();
  protected readonly texts = TEXTS;
  protected readonly icons = { platinumIcon: iconOf('platinum'), eliteIcon: iconOf('elite') };
}
