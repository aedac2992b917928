export * from './livechat-names';
