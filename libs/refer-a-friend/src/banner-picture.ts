import { Component } from '@angular/core';

/** The client, two friends, and room for the next one. */
@Component({
  selector: 'raf-banner-picture',
  template: `
    <svg viewBox="0 0 358 112" preserveAspectRatio="xMidYMid slice" aria-hidden="true">
      <path class="line" d="M62 56h240" />
      @for (person of people; track person.at) {
        <g [attr.transform]="'translate(' + person.at + ' 56) scale(' + person.size + ')'" [class.client]="person.size > 1">
          <circle class="disc" r="22" />
          <path class="person" d="M0 -9.7a5.3 5.3 0 1 1 0 10.6a5.3 5.3 0 1 1 0 -10.6M-9.2 11a9.2 8.4 0 0 1 18.4 0" />
        </g>
      }
      <g transform="translate(302 56)">
        <circle class="next" r="22" />
        <path class="plus" d="M-7 0H7M0-7V7" />
      </g>
    </svg>
  `,
  styleUrl: './banner-picture.css',
})
export class BannerPictureComponent {
  protected readonly people = [
    { at: 62, size: 1.36 },
    { at: 150, size: 1 },
    { at: 226, size: 1 },
  ];
}
