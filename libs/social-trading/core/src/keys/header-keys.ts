import { keys } from './keys';

export const HeaderKeys = keys('header', 'freeMargin');
