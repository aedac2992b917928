import { HttpErrorResponse, HttpHeaders } from '@angular/common/http';
import { ApiConfigFlat } from '@wv/social-trading/core/gateway';
import { CustomErrorMapper } from './custom-error-mapper';

const api = new ApiConfigFlat();
const mapper = new CustomErrorMapper(api);

interface Refusal {
  method: string;
  path: string;
  params?: Record<string, string>;
  status?: number;
  body?: unknown;
}

function explain({ method, path, params, status = 400, body = {} }: Refusal) {
  const url = `/${path.replace(/\{(\w+)\}/g, (_, name) => params?.[name] ?? '7')}`;
  const headers = new HttpHeaders(params ? { params: JSON.stringify(params) } : {});
  const found = mapper.getCustomError({ url, method, headers }, new HttpErrorResponse({ status, error: body }));
  return found && (found.type.description ?? found.type.popupComponent ?? found.type.message);
}

const join = { method: 'POST', path: api.socialCompetitionsCompetitionJoin, params: { id: '7' } };
const found = 'error.ModerationFailed';

it.each([
  { what: 'a locked function anywhere', refusal: { method: 'GET', path: 'x', status: 423 }, is: 'common.suspendedFunctionality' },
  {
    what: 'a locked reset, which its own row decides',
    refusal: { method: 'POST', path: api.competitionsResetPerformance, params: { id: '7' }, status: 423 },
    is: undefined,
  },
  {
    what: 'a field by its reason rather than by the message',
    refusal: {
      method: 'POST',
      path: api.socialTradingStrategiesBase,
      body: { message: 'agree_terms', reason: [{ target: 'partner_code' }] },
    },
    is: 'partner_code',
  },
  {
    what: 'a market that is closed when a copy is to end',
    refusal: { method: 'POST', path: api.socialTradingSubscriptionExit, params: { id: '7' }, body: { type: 'marketClosed' } },
    is: 'error.copyGoesOn',
  },
  {
    what: 'a message in the payload',
    refusal: { method: 'PUT', path: api.userBase, body: { payload: { message: 'ModerationFailed' } } },
    is: found,
  },
  {
    what: 'a competition by its id',
    refusal: { ...join, body: { message: 'RequirementsNotPassed' } },
    is: 'CompetitionRequirementsPopup',
  },
  {
    what: 'nothing without the header that names the id',
    refusal: { ...join, params: undefined, body: { message: 'RequirementsNotPassed' } },
    is: undefined,
  },
  {
    what: 'a strategy that can be public by its own row, though its path begins like others',
    refusal: {
      method: 'POST',
      path: api.socialTradingStrategiesStrategyToPublic,
      params: { id: 's1' },
      body: { message: 'StrategyCannotBePublic' },
    },
    is: 'error.StrategyCannotBePublic',
  },
  {
    what: 'nothing of an unknown message',
    refusal: { method: 'PUT', path: api.userBase, body: { message: 'New' } },
    is: undefined,
  },
  { what: 'nothing of a lost answer', refusal: { method: 'PUT', path: api.userBase, status: 0, body: null }, is: undefined },
])('reads $what', ({ refusal, is }) => {
  expect(explain(refusal)).toBe(is);
});
