/** Easing curves and durations, for what animates in script; stylesheets use the motion tokens. */
export const AnimationCurves = {
  standard: 'cubic-bezier(0.4, 0.0, 0.2, 1)',
  deceleration: 'cubic-bezier(0.0, 0.0, 0.2, 1)',
  acceleration: 'cubic-bezier(0.4, 0.0, 1, 1)',
  sharp: 'cubic-bezier(0.4, 0.0, 0.6, 1)',
} as const;

export const AnimationDurations = { complex: '375ms', entering: '225ms', exiting: '195ms' } as const;
