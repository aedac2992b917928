export { verificationRoutes as routes } from '@wv/documents';
