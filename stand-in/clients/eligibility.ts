/*
 * Lists the features with a flag for whether the client may use each, and names the step that
 * would open a closed one. The answer is worked out anew for each request from the client's
 * accounts and validation, so it follows changes to either.
 */
import type { Area } from '../gateway.ts';

const features = [
  'social_trading',
  'social_competitions',
  'community',
  'bonus',
  'refer_a_friend',
  'loyalty_program',
  'promotions',
  'research',
  'forex_calculators',
  'vps',
  'corporate_events',
  'index_dividends',
  'educational_videos',
  'webinars',
  'wv_live',
  'seminars',
  'trading_workshops',
  'grand_webinar',
  'events_schedule',
  'quick_start',
  'interactive_tutorial',
  'video_platform_tutorials',
  'deposit',
  'withdraw',
  'internal_transfer',
  'transactions',
  'my_wallet',
  'swap_free',
  'islamic_account',
  'my_accounts',
  'platform_mt5',
  'platform_mt4',
  'platform_app',
  'help_center',
  'live_chat',
  'ask_a_question',
  'ai_chat',
  'my_trades',
  'trade_wrap',
];
/** Features that a client opens by an action of their own. */
const forReal = ['bonus', 'loyalty_program', 'refer_a_friend', 'trade_wrap', 'vps'];
const forVerified = ['deposit', 'withdraw', 'internal_transfer', 'social_trading'];

/** Which parts of the product a client may use, and after which step. */
export const eligibility: Area = (app, { sessions }) => {
  app.get('/pubapi/users/v1/profile/eligibility/services', (request) => {
    const { accounts, validation } = sessions.clientOf(request);
    // A feature in neither list is open to everyone. For a client with a real account whose
    // validation isn't 'Validated', 'vps' is eligible, while 'deposit' gets `eligible: false` and
    // 'verify_account'.
    const entry = (feature: string) => {
      const action =
        forReal.includes(feature) && !accounts.some(({ real }) => real)
          ? 'switch_to_real'
          : forVerified.includes(feature) && validation !== 'Validated'
            ? 'verify_account'
            : undefined;
      return { feature, eligible: !action, action };
    };
    return { data: features.map(entry) };
  });
};
