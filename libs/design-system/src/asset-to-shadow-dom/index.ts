export * from './asset-to-shadow-dom.directive';
