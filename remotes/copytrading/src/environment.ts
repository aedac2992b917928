import { environmentFor } from '@wv/social-trading/core/gateway';

export const environment = environmentFor('copytrading');
