export * from './change-preferred-language';
export * from './passcode-screen';
