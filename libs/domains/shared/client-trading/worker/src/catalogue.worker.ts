import { splitCatalogue } from './catalogue';

declare const self: DedicatedWorkerGlobalScope;

self.onmessage = ({ data }: MessageEvent<ArrayBuffer>) => self.postMessage(splitCatalogue(data));
