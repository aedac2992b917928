import { makeSmaller } from './smaller-picture';

const scope = globalThis as unknown as Worker;

scope.onmessage = ({ data }: MessageEvent<Blob>) => makeSmaller(data).then((picture) => scope.postMessage(picture), reportError);
