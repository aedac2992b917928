export { LOYALTY_ROUTES as routes } from '@members-area/loyalty-widgets';
