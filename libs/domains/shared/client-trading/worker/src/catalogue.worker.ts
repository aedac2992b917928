import { splitCatalogue } from './catalogue';

const scope = globalThis as unknown as Worker;

scope.onmessage = ({ data }: MessageEvent<ArrayBuffer>) => scope.postMessage(splitCatalogue(data));
