export { riskFormRoutes as routes } from '@wv/profile-screens';
