import { keys } from '../../keys/keys';

export const HeaderKeys = keys('header', 'freeMargin');
