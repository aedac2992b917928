/** Code, name and calling code. */
export const countries = [
  ['AE', 'United Arab Emirates', 971],
  ['AT', 'Austria', 43],
  ['AU', 'Australia', 61],
  ['BR', 'Brazil', 55],
  ['CY', 'Cyprus', 357],
  ['DE', 'Germany', 49],
  ['EG', 'Egypt', 20],
  ['ES', 'Spain', 34],
  ['FR', 'France', 33],
  ['GB', 'United Kingdom', 44],
  ['GR', 'Greece', 30],
  ['IN', 'India', 91],
  ['IT', 'Italy', 39],
  ['JP', 'Japan', 81],
  ['MU', 'Mauritius', 230],
  ['MY', 'Malaysia', 60],
  ['NL', 'Netherlands', 31],
  ['PL', 'Poland', 48],
  ['SI', 'Slovenia', 386],
  ['TH', 'Thailand', 66],
  ['VN', 'Vietnam', 84],
  ['ZA', 'South Africa', 27],
] as const;

export const countryOptions = { options: countries.map(([key, value]) => ({ key, value })) };

export const callingCodes = countries.map(([key, label, code]) => ({ key, value: `+${code}`, label }));
