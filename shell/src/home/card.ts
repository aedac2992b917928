import { NgComponentOutlet } from '@angular/common';
import { Component, type Type, ViewEncapsulation, inject, input, signal, type OnInit } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { Logger } from '@wv/core/data-access';
import type { HomeWidget } from '@wv/tokens/home';

/** A widget with its heading. It is seen as soon as there is something in it. */
@Component({
  selector: 'app-home-card',
  imports: [NgComponentOutlet, RouterLink, TranslocoPipe],
  template: `
    @if (component(); as component) {
      <header>
        <h2>{{ widget().title | transloco }}</h2>
        @if (widget().link; as link) {
          <a class="finger-target" [routerLink]="'/' + link.path">{{ link.text | transloco }}</a>
        }
      </header>
      <ng-container [ngComponentOutlet]="component" />
    }
  `,
  styleUrl: './card.css',
  // It has to look into a component that it does not know.
  encapsulation: ViewEncapsulation.None,
  host: { '[style.order]': 'widget().order', '[attr.aria-busy]': 'isComing()' },
})
export class HomeCardComponent implements OnInit {
  readonly widget = input.required<HomeWidget>();
  protected readonly component = signal<Type<unknown> | undefined>(undefined);
  protected readonly isComing = signal(false);
  private readonly logger = inject(Logger);

  ngOnInit(): void {
    const { name, component } = this.widget();
    const loaded = component();
    if (!(loaded instanceof Promise)) {
      this.component.set(loaded);
      return;
    }
    this.isComing.set(true);
    void loaded
      .then(
        (type) => this.component.set(type),
        (error) => this.logger.warn(`[HOME] ${name} could not be loaded`, error),
      )
      .finally(() => this.isComing.set(false));
  }
}
