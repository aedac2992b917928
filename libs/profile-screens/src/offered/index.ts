export * from '../settings/languages-dropdown';
export * from './change-preferred-language';
export * from './passcode-screen';
