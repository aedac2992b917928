import { Component, type OnInit, inject, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent } from '@wv/design-system/badge';
import { IconComponent } from '@wv/design-system/icon';
import { ListStateComponent } from '@wv/domains/shared/ui';
import { PanelPageDirective } from '@wv/domains/shared/ui-features/sidebar';
import { EducationAnalyticsService } from './education-analytics.service';
import { EducationDataLayerEvents } from './gtm-events';
import type { VideoTypes } from './video-kinds';
import { VideosStore } from './videos.store';

/** Videos to learn from. Each opens beside the others. */
@Component({
  selector: 'app-videos',
  imports: [BadgeComponent, IconComponent, ListStateComponent, PanelPageDirective, TranslocoPipe],
  template: `
    <h1>{{ store.title() | transloco }}</h1>
    @if (store.videos().length) {
      <ul>
        @for (video of store.videos(); track video.videoExternalId) {
          <li>
            <button
              type="button"
              [wvPanelPage]="watch"
              [panelPageInputs]="{ id: video.videoExternalId, store }"
              (click)="tell(video.videoExternalId)"
            >
              <span class="picture">
                <wv-ion-icon name="play" [size]="24" />
                @if (video.imageUrl; as address) {
                  <img #picture alt="" loading="lazy" [src]="address" (error)="picture.hidden = true" />
                }
              </span>
              <b
                ><bdi>{{ video.title }}</bdi></b
              >
              @if (video.minutes; as minutes) {
                <small>{{ 'edu_minutes' | transloco: { minutes } }}</small>
              }
              @if (video.isCompleted) {
                <wv-ion-badge shape="rectangle" tone="good" [size]="20">{{ 'edu_watched' | transloco }}</wv-ion-badge>
              }
            </button>
          </li>
        }
      </ul>
    } @else {
      <wv-list-state empty="edu_noVideos" [phase]="store.phase()" (refresh)="store.load()" />
    }
  `,
  styleUrl: './videos.page.css',
  providers: [VideosStore],
})
export class VideosPage implements OnInit {
  readonly type = input.required<VideoTypes>();
  protected readonly store = inject(VideosStore);
  protected readonly watch = () => import('./video.page').then((page) => page.VideoPage);

  private readonly analytics = inject(EducationAnalyticsService);

  ngOnInit(): void {
    this.store.show(this.type());
  }

  protected tell(video: string): void {
    this.analytics.sendGoogleTagManagerEvent(EducationDataLayerEvents.ProductClick, { product: this.type(), video });
  }
}
