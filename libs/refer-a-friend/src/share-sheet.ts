import { getNativePlugin } from '@wv/core/util';

interface NativeShare {
  share(options: { url: string }): Promise<unknown>;
}

const isCancelled = (error: unknown): boolean =>
  error instanceof Error && (error.name === 'AbortError' || /cancell?ed/i.test(error.message));

/** Offers an address to the device's own ways to share. False where it has none or refuses; closing the sheet is no refusal. */
export async function openShareSheet(url: string): Promise<boolean> {
  const phone = getNativePlugin<NativeShare>('Share');
  if (!phone && !('share' in navigator)) return false;
  try {
    await (phone ?? navigator).share({ url });
    return true;
  } catch (error) {
    return isCancelled(error);
  }
}
