export * from '../offered/asset-to-shadow-dom.directive';
