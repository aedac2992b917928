export * from './qr-code.service';
export * from './share-strategy';
