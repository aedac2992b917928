export * from './countdown';
export * from './formats';
export * from '../offered/gateway-dates';
