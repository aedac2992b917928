import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import type { PasswordRule } from './requirements';

/** The rules that a password has to meet, and how many of them it does. */
@Component({
  selector: 'wv-password-rules',
  imports: [IconComponent, TranslocoPipe],
  templateUrl: './password-rules.html',
  styleUrl: './password-rules.css',
})
export class PasswordRulesComponent {
  readonly rules = input.required<readonly PasswordRule[]>();
  readonly password = input.required<string>();
  protected readonly rows = computed(() => this.rules().map(({ text, isMetBy }) => ({ text, isMet: isMetBy(this.password()) })));
  /** Cells of the bar: the last one is filled only when every rule is met. */
  protected readonly strength = computed(() => {
    const rows = this.rows();
    const share = rows.length && rows.filter(({ isMet }) => isMet).length / rows.length;
    return [share > 0.25, share > 0.5, share > 0.75, share === 1].filter(Boolean).length;
  });
}
