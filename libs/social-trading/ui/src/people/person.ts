import { Component, input } from '@angular/core';
import { AvatarComponent } from './avatar';
import { AvatarBadgeWrapperComponent } from './avatar-badge-wrapper';

/** Who somebody is: their disc, their name, and a line below it. What stands inside follows the name. */
@Component({
  selector: 'st-person',
  imports: [AvatarBadgeWrapperComponent, AvatarComponent],
  template: `
    <common-avatar-badge-wrapper [showBadge]="hasCrown()">
      <common-avatar
        [avatar]="avatar()"
        [country]="country()"
        [isOwn]="isOwn()"
        [name]="initialsFrom() || name()"
        [size]="size()"
      />
    </common-avatar-badge-wrapper>
    <div>
      <b dir="auto">{{ name() }} <ng-content /></b>
      @if (line()) {
        <small dir="auto">{{ line() }}</small>
      }
    </div>
  `,
  styleUrl: './person.css',
})
export class PersonComponent {
  readonly name = input.required<string>();
  /** "@elina.kask · Forex" */
  readonly line = input('');
  /** Whose initials stand on the disc, where `name` is that of a strategy. */
  readonly initialsFrom = input('');
  readonly avatar = input<string | null>();
  readonly country = input<string | null>();
  readonly isOwn = input(false);
  /** For those in the hall of fame. */
  readonly hasCrown = input(false);
  /** Of the disc, in px. */
  readonly size = input(40);
}
