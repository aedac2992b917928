import { isJoined } from './applications.ts';
import { run } from './tools.ts';

/** Builds with Angular's own builder, whose output is as it would be anywhere if it isn't joined afterwards. */
export const buildWithAngular = (options: readonly string[], env = {}) =>
  run('node', [...(isJoined ? ['--import=./build/native-spread.ts'] : []), 'node_modules/.bin/ng', 'build', ...options], env);
