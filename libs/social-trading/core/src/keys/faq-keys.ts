import { keys } from './keys';

export const FaqKeys = keys('faq', 'faq');
