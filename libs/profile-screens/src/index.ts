export { riskFormRoutes } from './financial-information/routes';
export * from './profile-pages';
export * from './settings/language-menu';
export * from './offered';
