import { EnvironmentInjector, type Provider, type Type, createEnvironmentInjector, inject } from '@angular/core';
// These two have no entry point of their own, and nothing else comes along with them.
// eslint-disable-next-line no-restricted-imports
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { type IonicConfig, initialize, iosTransitionAnimation } from '@ionic/core/components';
import { defineCustomElement as defineFrame } from '@ionic/core/components/ion-app.js';

/** In ms: the kit ignores every press until the next page of a panel has slid in. */
const SLIDE = 250;

const config: IonicConfig & { useSetInputAPI: boolean } = {
  useSetInputAPI: true,
  mode: 'ios',
  hardwareBackButton: true,
  navAnimation: (stack, options) => iosTransitionAnimation(stack, { ...options, duration: SLIDE }),
  animated: !matchMedia('(prefers-reduced-motion: reduce)').matches, // the kit does not ask by itself
};
document.documentElement.classList.add('ion-ce'); // else its styles hide what it has not drawn itself
initialize(config);
defineFrame(); // the frame around all pages is there before the kit

// Each log-in brings a new frame, and each frame has the kit ask once more who handles "Back": only the first question counts.
let isAsked = false;
const askOnce = (event: Event): void => {
  if (isAsked) event.stopImmediatePropagation();
  isAsked = true;
  setTimeout(() => (isAsked = false));
};
addEventListener('ionBackButton', askOnce, { capture: true });

/**
 * What a component provides that shows parts of the mobile kit outside the panel. The kit starts when the first file that names
 * this has loaded: the log-in page does without it, and so do Home and the list of prices until they are drawn.
 */
export const mobileKit: Provider[] = [{ provide: ConfigToken, useValue: config }, AngularDelegate];

/** One of the kit's own services. */
export const injectFromKit = <Controller>(controller: Type<Controller>): Controller =>
  createEnvironmentInjector([mobileKit, controller], inject(EnvironmentInjector)).get(controller);
