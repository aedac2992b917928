import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';

/** At the end of the main pages of copy trading: what it can cost, and where questions are answered. */
@Component({
  selector: 'st-area-foot',
  imports: [RouterLink, TranslocoPipe],
  template: `
    {{ 'copy_trading_risk_note' | transloco }}
    <a class="finger-target" [routerLink]="questions">{{ 'copy_trading_questions' | transloco }}</a>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: var(--spacing-md) var(--spacing-2xl);
      margin-block-start: var(--spacing-2xl);
      padding-block: var(--spacing-xl);
      border-block-start: 1px solid var(--borders-200);
      color: var(--text-500);
      font: 400 var(--type-xs);
    }
    a {
      color: var(--text-brand);
      font-weight: 600;
    }
  `,
})
export class AreaFootComponent {
  protected readonly questions = `/${PATHS.copyTrading}/faqs`;
}
