/** The kinds of cookies that clients are asked about. */
export const ConsentCategory = {
  Functional: 'functional',
  Analytical: 'analytical',
  Promotional: 'promotional',
  Preferences: 'preferences',
} as const;
export type ConsentCategory = (typeof ConsentCategory)[keyof typeof ConsentCategory];
