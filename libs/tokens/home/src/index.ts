export * from './home-widget';
