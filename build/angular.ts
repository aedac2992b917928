import { isJoined } from './applications.ts';
import { run } from './tools.ts';

/** Runs Angular's own builder: as it comes for an unjoined release, otherwise with the browsers' own way to copy records. */
export const buildWithAngular = (options: readonly string[], env = {}) =>
  run('node', [...(isJoined ? ['--import=./build/native-spread.ts'] : []), 'node_modules/.bin/ng', 'build', ...options], env);
