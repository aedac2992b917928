export * from './records';
export * from './st-user.service';
