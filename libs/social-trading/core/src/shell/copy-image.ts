/** Failures are the caller's to tell: a browser may refuse the clipboard. */
export async function copyImageToClipboard(image: HTMLImageElement, done: () => void): Promise<void> {
  // As a promise, it may go to the clipboard while the press still counts; Safari asks for that.
  const picture = fetch(image.src).then((answer) => answer.blob());
  await navigator.clipboard.write([new ClipboardItem({ 'image/png': picture })]);
  done();
}
