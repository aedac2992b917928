import { getNativePlugin } from '@wv/core/util';

interface NativeBrowser {
  openInWebView(request: { url: string; options: { showURL: boolean; leftToRight: boolean } }): Promise<void>;
}

/** Shows a web page over the application, in the phone shell only. */
export async function openInAppBrowser(url: string, { isLeftToRight }: { isLeftToRight: boolean }): Promise<void> {
  await getNativePlugin<NativeBrowser>('InAppBrowser')?.openInWebView({
    url,
    options: { showURL: false, leftToRight: isLeftToRight },
  });
}
