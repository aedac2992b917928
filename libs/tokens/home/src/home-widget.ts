import { InjectionToken, type Provider, type Type } from '@angular/core';

/**
 * A card of the page that a client opens every morning. Its component brings only the content, and the card stays away as
 * long as that shows nothing: whether it concerns this client is the component's own affair.
 */
export interface HomeWidget {
  name: string;
  /** The keys of its heading and of the link beside it. */
  title: string;
  link?: { text: string; path: string };
  /** The column on a desktop: beside the client's money, their trades or the markets. */
  column: 'money' | 'trades' | 'markets';
  /** From top to bottom, on phones over all columns. `shell/src/home/widgets.ts` has those of the shell's own cards. */
  order: number;
  /** Fetched after the first prices, once the client is near the end of the page: `build/joining/opening.ts` names its file. */
  isLate?: boolean;
  component: () => Type<unknown> | Promise<Type<unknown>>;
}

export const HOME_WIDGETS = new InjectionToken<readonly HomeWidget[]>('HOME_WIDGETS', { factory: () => [] });

/** For an area that has something to show on Home, among the providers of the shell. */
export const provideHomeWidget = (widget: HomeWidget): Provider => ({ provide: HOME_WIDGETS, useValue: widget, multi: true });
