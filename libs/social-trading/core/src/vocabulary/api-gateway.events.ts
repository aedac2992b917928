import { type } from '@ngrx/signals';
import { event } from '@ngrx/signals/events';
import type { TokenRecord } from '@wv/social-trading/core/client';

type AccountId = number | string;
interface LogIn {
  accountId: AccountId;
  password: string;
}
/** A competition that the new tokens open. */
interface NewCompetition {
  newCompetitionId?: string | null;
  navigateToTheNewCompetition?: boolean;
}
interface NewTokens {
  apiGatewayTokens: TokenRecord;
}

/** What the trading platform's web gateway leads to. */
export interface HomeLinks {
  mLoginUri: string;
  mWebSocketUri?: string;
}

export interface Maintenance {
  /** The service under maintenance. */
  service: string;
  ends: string;
}

export const apiGatewayEvents = {
  init: event('[Gateway API] Init'),
  loadServerUri: event('[Webtrader API] Load ServerURI', type<{ accountId: AccountId }>()),
  loadServerUriSuccess: event('[Webtrader API] Load ServerURI Success', type<{ serverUri: string }>()),
  loadHomeLinks: event('[Webtrader API] Load HomeLinks'),
  loadHomeLinksSuccess: event('[Webtrader API] Load HomeLinks Success', type<{ homeLinks: HomeLinks }>()),
  loginWithToken: event('[Webtrader API] Login with Token', type<LogIn>()),
  webtraderLoginSuccess: event(
    '[Webtrader API] Login Success',
    type<{ homeLinks: HomeLinks; accountId: AccountId; body: unknown }>(),
  ),
  apiError: event('[Webtrader API] API Error', type<{ error: unknown }>()),
  mt5Login: event('[ApiGateway API] Mt5 Login', type<LogIn>()),
  emailLogin: event('[ApiGateway API] Email Login', type<{ email: string; password: string }>()),
  refreshToken: event('[ApiGateway API] RefreshToken'),
  refreshTokenSocialCompetition: event('[ApiGateway API] RefreshToken Social Competition', type<NewCompetition>()),
  refreshTokenSuccess: event('[ApiGateway API] RefreshToken Success', type<NewTokens>()),
  refreshTokenOnJoinCompetitionSuccess: event(
    '[ApiGateway API] RefreshToken On Join Competition Success',
    type<NewTokens & NewCompetition>(),
  ),
  refreshTokenError: event('[ApiGateway API] RefreshToken Error', type<{ error: string; errorResponse: unknown }>()),
  loginSuccess: event('[ApiGateway API] Login Success', type<NewTokens>()),
  logout: event('[ApiGateway API] Logout'),
  sessionExtendInit: event('[Session Extend] Session Extend Init'),
  sessionExtendSuccess: event('[Session Extend] Session Extend Success', type<{ sessionExtend: unknown }>()),
  sessionExtendRefresh: event('[Session Extend] Session Extend Refresh', type<unknown>()),
  sessionExtendRefreshSuccess: event('[Session Extend] Session Extend Refresh Success', type<unknown>()),
  sessionExtendFailure: event('[Session Extend] Session Extend Failure', type<{ errorResponse: unknown; xRequestId: string }>()),
  initStateOnLogout: event('[Gateway/Logout] InitState on Logout'),
} as const;

export const maintenanceEvents = {
  checkStatus: event('[[Maintanance API] Get Maintenance State] checkStatus'),
  updateStatus: event('[[Maintanance API] Get Maintenance State] updateStatus', type<{ data: readonly Maintenance[] }>()),
  openPopup: event('[[Maintanance API] Get Maintenance State] openPopup'),
  navigateToPage: event('[[Maintanance API] Get Maintenance State] navigateToPage', type<{ maintenance: Maintenance }>()),
} as const;

/** The list of competitions is to be read again: the client has joined one. */
export const refreshSocialCompetitions = event('[Social Competitions] Refresh');
