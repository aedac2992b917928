export * from './form-api.services';
export * from './legal-term-api.mapper';
export * from './phone-verification';
export * from './progress-bar-step-state';
export * from './qr-code-generator.service';
export * from './trusted-device-status-api.service';
export * from './wallet-transaction-type';
