import type { TemplateRef, Type } from '@angular/core';

export const ToastTypes = { Success: 'Success', Error: 'Error', Warning: 'Warning' } as const;
export type ToastTypes = (typeof ToastTypes)[keyof typeof ToastTypes];

export interface ToastOptions {
  /** Stays until it is dismissed or replaced. */
  persist?: boolean;
  /** In ms, until the toast closes by itself; 3000 when absent. */
  countdown?: number;
  /** An edge of the screen; without one, it appears where there is nothing to press. */
  position?: 'top' | 'bottom';
  /** On phones: the icon above the text, all centred. */
  verticalAlignment?: boolean;
  /** On phones, of a vertical toast: the edge with the countdown. */
  handlePosition?: 'top' | 'bottom';
  /** On phones: the way the toast comes in; it leaves the other way. */
  animationDirection?: 'down' | 'up';
  hideCloseButton?: boolean;
}

export interface ToastRequest {
  /** A text may hold markup, which is sanitised. */
  content: string | TemplateRef<unknown> | Type<unknown>;
  /** Inputs of a component given as the content. */
  componentRefInputs?: Record<string, unknown>;
  options?: ToastOptions;
  /** Chooses the icon; without it there is none. */
  type?: ToastTypes;
}

export const DEFAULT_COUNTDOWN = 3000;
