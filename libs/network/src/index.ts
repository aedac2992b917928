export * from './chunk-error.service';
export * from './network-notifications.component';
export * from './network.service';
export * from './no-network.interceptor';
export * from './offered';
