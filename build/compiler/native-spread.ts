import { createRequire } from 'node:module';
import { resolve } from 'node:path';
import { isMainThread } from 'node:worker_threads';

/**
 * Loaded before Angular's builder, which writes `{ ...record, changed }` as a loop over the properties, for the sake of an early V8.
 * Since then, browsers copy a record 20 times faster by themselves.
 */
if (isMainThread) {
  try {
    const builder = createRequire(import.meta.url)(resolve('node_modules/@angular/build/src/tools/esbuild/utils.js'));
    const { getFeatureSupport } = builder;
    builder.getFeatureSupport = (hasAsync: boolean) => ({ ...getFeatureSupport(hasAsync), 'object-rest-spread': true });
  } catch {
    // Another version has no such file: `warnOfLoops` tells of it.
  }
}
