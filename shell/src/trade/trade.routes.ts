export { tradeRoutes as routes } from '@members-area/trading-screens';
