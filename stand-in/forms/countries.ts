/** Code, name and calling code, in the order of the names. */
export const countries = [
  ['AU', 'Australia', 61],
  ['AT', 'Austria', 43],
  ['BR', 'Brazil', 55],
  ['CY', 'Cyprus', 357],
  ['EG', 'Egypt', 20],
  ['FR', 'France', 33],
  ['DE', 'Germany', 49],
  ['GR', 'Greece', 30],
  ['IN', 'India', 91],
  ['IT', 'Italy', 39],
  ['JP', 'Japan', 81],
  ['MY', 'Malaysia', 60],
  ['MU', 'Mauritius', 230],
  ['NL', 'Netherlands', 31],
  ['PL', 'Poland', 48],
  ['SI', 'Slovenia', 386],
  ['ZA', 'South Africa', 27],
  ['ES', 'Spain', 34],
  ['TH', 'Thailand', 66],
  ['AE', 'United Arab Emirates', 971],
  ['GB', 'United Kingdom', 44],
  ['VN', 'Vietnam', 84],
] as const;

/**
 * Leaves out the calling code. The result is an object, so that it can be spread into a field
 * beside its other properties.
 */
export const countryOptions = { options: countries.map(([key, value]) => ({ key, value })) };

/**
 * Keyed by country rather than by number: Greece becomes key "GR", value "+30" and label "Greece".
 */
export const callingCodes = countries.map(([key, label, code]) => ({ key, value: `+${code}`, label }));
