import { readFileSync, statSync, writeFileSync } from 'node:fs';
import { promisify } from 'node:util';
import { brotliCompress, brotliCompressSync, constants } from 'node:zlib';

const options = (quality: number) => ({ params: { [constants.BROTLI_PARAM_QUALITY]: quality } });

export const compress = (content: Buffer, quality: number) => brotliCompressSync(content, options(quality));

/** Pages are written anew with each build. */
export const isPrecompressed = (file: string) =>
  (statSync(`${file}.br`, { throwIfNoEntry: false })?.mtimeMs ?? 0) >= statSync(file).mtimeMs;

/**
 * Lays the smallest form of these files beside them, for servers to send: it takes seconds to make, so only what every client
 * loads has one.
 */
export async function precompress(files: readonly string[]) {
  const waiting = [...new Set(files)].filter((file) => !isPrecompressed(file));
  const pack = promisify(brotliCompress);
  await Promise.all(waiting.map(async (file) => writeFileSync(`${file}.br`, await pack(readFileSync(file), options(11)))));
}
