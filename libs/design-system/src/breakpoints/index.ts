export * from './breakpoints.service';
export * from '../offered/layout-guards';
