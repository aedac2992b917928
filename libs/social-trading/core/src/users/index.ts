export * from './access';
export * from '../vocabulary/bridge.service';
export * from '../vocabulary/phone-bridge';
export * from '../offered/users';
