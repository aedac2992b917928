export * from './form-functions';
export * from './script/run-script';
