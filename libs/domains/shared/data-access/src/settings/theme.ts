import type { Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { getNativePlugin, getPlatform, schemaWithFallback } from '@wv/core/util';
import { fromEvent, map } from 'rxjs';
import * as z from 'zod/mini';

export const Theme = { System: 'system', Dark: 'dark', Light: 'light' } as const;
export type Theme = (typeof Theme)[keyof typeof Theme];

const schema = schemaWithFallback(z.enum(Theme), Theme.System);

/** A stored theme; anything else means that the system chooses. */
export const parseTheme = (stored: string | null): Theme => z.parse(schema, stored);

export function injectIsSystemDark(): Signal<boolean> {
  const query = matchMedia('(prefers-color-scheme: dark)');
  return toSignal(fromEvent<MediaQueryListEvent>(query, 'change').pipe(map(({ matches }) => matches)), {
    initialValue: query.matches,
  });
}

interface StyledBar {
  setStyle(options: { style: 'DARK' | 'LIGHT' }): Promise<void>;
}
interface EdgeToEdge {
  setBackgroundColor(options: { color: string }): Promise<void>;
}

/** Brings the page, and in the phone shell the keyboard or the system's bars, into the dark or the light look. */
export function showTheme(isDark: boolean): void {
  const color = isDark ? '#0f172a' : '#ffffff';
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', color);
  document.documentElement.classList.toggle('dark', isDark);

  const style = { style: isDark ? 'DARK' : 'LIGHT' } as const;
  if (getPlatform() === 'ios') void getNativePlugin<StyledBar>('Keyboard')?.setStyle(style);
  else {
    void getNativePlugin<StyledBar>('StatusBar')?.setStyle(style);
    void getNativePlugin<EdgeToEdge>('EdgeToEdge')?.setBackgroundColor({ color });
  }
}
