export * from '../curve';
export * from './plot';
export * from './result-chart';
export * from './scale';
export * from '../offered/charts';
