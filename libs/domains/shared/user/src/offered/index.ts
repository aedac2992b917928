export * from './extended-profile.mapper';
export * from './initial-validation-status';
export { UserConfigurationsDataSchema, UserConfigurationsStoredSchema } from './user-configurations-schemas';
export * from './validation-flows';
