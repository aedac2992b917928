export * from './offered-languages';
export * from './pwa-info.service';
export * from './pwa-info.store';
export * from './website-address';
