export { riskFormRoutes } from './financial-information/routes';
export * from './further-names';
export * from './profile-pages';
export * from './settings/language-menu';
