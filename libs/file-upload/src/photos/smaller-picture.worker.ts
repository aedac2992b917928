import { makeSmaller } from './smaller-picture';

declare const self: DedicatedWorkerGlobalScope;

self.onmessage = ({ data }: MessageEvent<Parameters<typeof makeSmaller>[0]>) =>
  makeSmaller(data).then((picture) => self.postMessage(picture), reportError);
