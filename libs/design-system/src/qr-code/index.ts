export * from './draw-qr-code';
export * from './qr-code';
