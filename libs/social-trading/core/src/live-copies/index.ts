export * from './news-of-end';
export * from './watch-copies';
