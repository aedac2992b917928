import { readFileSync } from 'node:fs';
import type { Tiers } from '../joining/opening.ts';
import { shellTiers } from '../sharing/unjoined.ts';
import { baseHref, dist, isJoined } from './applications.ts';

/** A compiled application, with the versions record that names it. */
export const folderOf = (name: string) => `${dist}/applications/${name}`;
export const versionsOf = (name: string) => JSON.parse(readFileSync(`${folderOf(name)}/versions.json`, 'utf8'));

/** What clients load, and where: once the shell's files are joined, there are others under the same names. */
export const filesOf = (name: string) => `${folderOf(name)}/${name === 'host' && isJoined ? 'joined' : 'files'}`;
export const addressOf = (name: string) =>
  `${baseHref}/${name}/${versionsOf(name).revision}${name === 'host' && !isJoined ? '/unjoined' : ''}`;

/** The shell's files by tier, and the names of the libraries that each tier uses. */
export const readTiers = (): Tiers => (isJoined ? JSON.parse(readFileSync(`${filesOf('host')}/tiers.json`, 'utf8')) : shellTiers);
