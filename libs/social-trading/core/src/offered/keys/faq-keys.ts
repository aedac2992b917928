import { keys } from '../../keys/keys';

export const FaqKeys = keys('faq', 'faq');
