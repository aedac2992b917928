export { riskFormRoutes } from './financial-information/routes';
export * from './profile-pages';
export * from './security/begun-factor.service';
export * from './settings/language-menu';
export * from './offered';
