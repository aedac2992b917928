export * from './invalidated-credentials';
export * from './mfa-type';
export * from './scripted-phone';
export * from './twenty-minutes';
