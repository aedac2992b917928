import { getNativePlugin } from '@wv/core/util';

interface NativeBrowser {
  openInWebView(request: { url: string; options: { showURL: boolean; leftToRight: boolean } }): Promise<void>;
}

/** Shows a web page over the application, in the phone shell only. A shell without the plugin opens the phone's browser. */
export async function openInAppBrowser(url: string, { isLeftToRight }: { isLeftToRight: boolean }): Promise<void> {
  const browser = getNativePlugin<NativeBrowser>('InAppBrowser');
  if (browser) await browser.openInWebView({ url, options: { showURL: false, leftToRight: isLeftToRight } });
  else window.open(url, '_blank', 'noopener');
}
