export * from './icon';
export * from './limits-bar';
export * from '../people';
export * from './selling-card';
export * from './sidebar-wrapper';
export * from './tooltip';
export * from '../offered/pieces';
