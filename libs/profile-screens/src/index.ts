export { riskFormRoutes } from './financial-information/routes';
export * from './settings/profile-settings';
