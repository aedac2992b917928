import { hasModifierKey } from '@angular/cdk/keycodes';
import {
  type ConnectedPosition,
  type OverlayConfig,
  type OverlayRef,
  createFlexibleConnectedPositionStrategy,
  createOverlayRef,
  createRepositionScrollStrategy,
} from '@angular/cdk/overlay';
import { ComponentPortal } from '@angular/cdk/portal';
import { DestroyRef, Injector, Service, effect, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, Observable, asyncScheduler, debounceTime, fromEvent, merge } from 'rxjs';
import { createResizeObserver, createScrollObserver } from '../adaptive-panel';
import { AutocompleteOverlayComponent, type Suggestion } from './autocomplete-overlay';

/** Under the field, else above it. */
export const DefaultAutocompletePosition: ConnectedPosition[] = [
  { originX: 'start', originY: 'bottom', overlayX: 'start', overlayY: 'top' },
  { originX: 'start', originY: 'top', overlayX: 'start', overlayY: 'bottom' },
];

export interface AutocompleteConfig extends OverlayConfig {
  positions?: ConnectedPosition[];
}

/** Shows suggestions under a text field that keeps the focus. Each host provides its own instance, and so has its own list. */
@Service({ autoProvided: false })
export class AutocompleteOverlayService {
  private readonly injector = inject(Injector);
  private readonly destroyRef = inject(DestroyRef);
  private overlay?: OverlayRef;

  constructor() {
    this.destroyRef.onDestroy(() => this.overlay?.dispose());
  }

  /**
   * The list shows while somebody subscribes to the stream, until the client picks something, presses Escape or clicks elsewhere.
   * At most one suggestion comes out of it.
   */
  attachToElement(
    element: HTMLInputElement,
    options: readonly Suggestion[] | undefined,
    config: AutocompleteConfig = {},
  ): Observable<Suggestion> {
    if (!options) return EMPTY;
    return new Observable<Suggestion>((subscriber) => {
      // As wide as the box that is seen around the native element.
      const box = element.closest<HTMLElement>('.wv-ion-field__box') ?? element;
      const overlay = (this.overlay ??= this.createOverlay(box, config));
      overlay.detach();
      const view = overlay.attach(new ComponentPortal(AutocompleteOverlayComponent, null, this.injector));
      view.setInput('options', options);
      view.setInput('label', element.getAttribute('aria-label') ?? element.labels?.[0]?.textContent ?? '');
      const { instance } = view;

      const close = () => {
        // A newer list may have taken the place of this one.
        if (!view.hostView.destroyed) overlay.detach();
      };
      const watchers = merge(
        createResizeObserver(box).pipe(debounceTime(50, asyncScheduler)),
        createScrollObserver(element),
      ).subscribe(() => {
        overlay.updateSize({ width: box.offsetWidth });
        overlay.updatePosition();
      });
      watchers.add(fromEvent<KeyboardEvent>(element, 'keydown').subscribe((event) => this.takeKey(event, instance, close)));
      watchers.add(merge(overlay.outsidePointerEvents(), fromEvent(element, 'focus')).subscribe(close));
      watchers.add(
        instance.selected.subscribe((suggestion) => {
          close();
          subscriber.next(suggestion);
        }),
      );
      const description = effect(() => this.describe(element, instance), { injector: view.injector });
      view.onDestroy(() => {
        watchers.unsubscribe();
        description.destroy();
        this.describe(element);
      });
      return close;
    }).pipe(takeUntilDestroyed(this.destroyRef));
  }

  private takeKey(event: KeyboardEvent, { list }: AutocompleteOverlayComponent, close: () => void): void {
    const rows = list();
    if (event.key === 'Escape' && !hasModifierKey(event)) {
      // Escape closes one layer: not also the dialog around the field.
      event.stopPropagation();
      close();
    } else if (event.key === 'Tab') close();
    else if (event.key === 'Enter' ? rows?.activeId() : event.key !== ' ') rows?.takeKey(event);
  }

  /** Tells screen readers which suggestion is highlighted, for as long as there is a list. */
  private describe(element: HTMLInputElement, view?: AutocompleteOverlayComponent): void {
    const list = view?.list();
    const attributes = {
      'aria-autocomplete': list && 'list',
      'aria-controls': list?.id(),
      'aria-activedescendant': list?.activeId(),
    };
    for (const [name, value] of Object.entries(attributes)) {
      if (value) element.setAttribute(name, value);
      else element.removeAttribute(name);
    }
  }

  private createOverlay(box: HTMLElement, { positions, ...config }: AutocompleteConfig): OverlayRef {
    // Inside the dialog around the field, and outside the field's own label.
    const place = (box.closest('label') ?? box).parentElement ?? document.body;
    return createOverlayRef(this.injector, {
      positionStrategy: createFlexibleConnectedPositionStrategy(this.injector, box)
        .withPositions(positions ?? DefaultAutocompletePosition)
        .withFlexibleDimensions(true)
        .withGrowAfterOpen(true)
        .withPush(true)
        .withPopoverLocation({ type: 'parent', element: place }),
      scrollStrategy: createRepositionScrollStrategy(this.injector),
      usePopover: true,
      width: box.offsetWidth,
      minHeight: 1,
      ...config,
    });
  }
}
