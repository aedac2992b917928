export { endPush } from '@members-area/notification-centre';
