import { Component, input } from '@angular/core';
import { IconComponent } from '@wv/design-system/icon';

/** Puts a crown, or a label, on the avatar inside. */
@Component({
  selector: 'common-avatar-badge-wrapper',
  imports: [IconComponent],
  template: `
    <div
      [class]="
        containerClass() +
        (showBadge() ? ' avatar-badge-visible shadow-md relative flex items-center justify-center rounded-full' : '')
      "
    >
      <ng-content />
      @if (showBadge()) {
        <span [class]="'avatar-badge ' + badgeClass()">
          @if (badgeLabel()) {
            {{ badgeLabel() }}
          } @else {
            <wv-ion-icon name="fa-crown" [size]="8" />
          }
        </span>
      }
    </div>
  `,
  styleUrl: './avatar-badge-wrapper.css',
  host: { class: 'avatar-badge-wrapper' },
})
export class AvatarBadgeWrapperComponent {
  readonly showBadge = input(false);
  readonly badgeLabel = input('');
  readonly containerClass = input('');
  readonly badgeClass = input('w-5 h-5');
}
