import { splitCatalogue } from './catalogue';

declare const self: DedicatedWorkerGlobalScope;

self.onmessage = ({ data }: MessageEvent<ArrayBuffer | Blob>) => {
  const split = splitCatalogue(data instanceof Blob ? new FileReaderSync().readAsArrayBuffer(data) : data);
  self.postMessage(split, [split]);
};

/**
 * The first time that a process formats a number or a date takes 25 ms on a desktop and 200 on a phone, as long as starting half
 * the application. After that it takes no time, on the page as well, which needs it before it can show any money. `before.js`
 * starts this worker while the gateway is still at work.
 */
function prepareFormats(): void {
  (0).toLocaleString('en');
  new Date().toLocaleString('en', { timeZoneName: 'longOffset' });
}
setTimeout(prepareFormats); // behind a catalogue that waits already
