import { makeSmaller } from './smaller-picture';

declare const self: DedicatedWorkerGlobalScope;

self.onmessage = ({ data }: MessageEvent<Blob>) => makeSmaller(data).then((picture) => self.postMessage(picture), reportError);
