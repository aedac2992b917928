import { globSync, readFileSync } from 'node:fs';
import { applications, dist } from './applications.ts';

/**
 * A library called "@feature/…" is a part of the one application that imports it, each lazy page in a file of its own. All
 * others are shared: a page has them once, for every application on it.
 */
const { paths }: { paths: Record<string, [string]> } = JSON.parse(readFileSync('tsconfig.built.json', 'utf8')).compilerOptions;
const folders = Object.entries(paths)
  .filter(([library]) => library.startsWith('@feature/'))
  .map(([library, [index]]) => [library, index.replace(/^\.\/|\/src\/index$/g, '')]);

const isImportedBy = (library: string) => (application: string) =>
  globSync(`${applications[application]}/src/**/*.ts`).some((file) => readFileSync(file, 'utf8').includes(`'${library}'`));

/** The compiled files of an application's own libraries. */
export function ownFiles(application: string) {
  const own = folders.filter(([library]) => {
    const [owner, other] = Object.keys(applications).filter(isImportedBy(library));
    if (other)
      throw new Error(`"${library}" is a part of ${owner} or of ${other}: what both need has to move to a shared library.`);
    return owner === application;
  });
  return globSync(own.map(([, folder]) => `${folder}/**/*.js`)).sort();
}

/** The compiled files of the shared libraries that end in this way. */
export const sharedFiles = (ending: string) =>
  globSync(`${dist}/libs/**/*${ending}`, { exclude: folders.map(([, folder]) => `${folder}/**`) });
