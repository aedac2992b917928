export * from './brand';
export * from './statuses';
