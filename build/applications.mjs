import { readdirSync } from 'node:fs';

export const features = readdirSync('remotes').sort();

/** Every application by name, with its folder. The shell's own name is "host". */
export const applications = { host: 'shell', ...Object.fromEntries(features.map((name) => [name, `remotes/${name}`])) };

/** Where a browser finds the files of all applications. */
export const baseHref = '/ng-mfes';
export const web = 'dist/web';
