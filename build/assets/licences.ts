import { globSync, readFileSync, statSync } from 'node:fs';
import { basename, dirname } from 'node:path';

interface Package {
  name: string;
  license?: string;
  author?: string | { name: string };
}

/** Where the terms begin, below the names of their owners. */
const TERMS = /Permission is hereby granted[^]*|Apache License\s+Version 2.0[^]*/;

const read = (file: string) => readFileSync(file, 'utf8').replaceAll('\r', '').trim();

const noticesIn = (folder: string) =>
  globSync(`${folder}/{LICEN,Licen,licen,COPYING,NOTICE}*{,/**}`)
    .filter((file) => statSync(file).isFile())
    .sort()
    .map(read);

/** The notices of all libraries, fonts and icons that are shipped, as their licences ask for it. */
export function joinLicences(): string {
  const lock: { packages: Record<string, { dev?: boolean }> } = JSON.parse(readFileSync('package-lock.json', 'utf8'));
  const shipped = Object.entries(lock.packages)
    .filter(([folder, { dev }]) => folder && !dev)
    .flatMap(([folder]) => globSync(`${folder}/package.json`)) // others are for other machines
    .map((file) => ({ about: JSON.parse(readFileSync(file, 'utf8')) as Package, notices: noticesIn(dirname(file)) }));
  const termsOf = (license?: string) => {
    const alike = shipped.find(({ about, notices }) => about.license === license && TERMS.test(notices[0]));
    if (!alike) throw new Error(`No package brings the terms of "${license}".`);
    return TERMS.exec(alike.notices[0])?.[0];
  };
  /** By their notices: many packages have the same owner. */
  const names = new Map<string, string[]>();
  for (const { about, notices } of shipped) {
    const owner =
      typeof about.author === 'object' ? about.author.name : (about.author ?? `the authors of ${basename(about.name)}`);
    const text = notices.length ? notices.join('\n\n') : `Copyright (c) ${owner}\n\n${termsOf(about.license)}`;
    names.set(text, [...(names.get(text) ?? []), about.name]);
  }
  return Array.from(names, ([text, names]) => `${names.join(', ')}\n\n${text}\n`).join(`\n${'-'.repeat(80)}\n\n`);
}
