import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideTestGateway } from '@wv/testing';
import { PhoneVerificationResponseMapper, PhoneVerificationStateService } from '../offered/phone-verification';
import { completeEmail } from './email-autocomplete';
import { PlaceApiService } from './place-api.service';
import { placeSessionTokenOf } from './place-session-token';

it.each([
  ['ann@', 5],
  ['ann@g', 1],
  ['ann@gmail.com', 0],
  ['ann', 0],
  ['ann@home@g', 0],
  ['@', 0],
])('offers endings for "%s": %i', (typed, count) => {
  expect(completeEmail(typed)).toHaveLength(count);
});

it('gives a profile the same token on every device', async () => {
  const tokens = await Promise.all([7, 7, undefined].map(placeSessionTokenOf));
  expect(tokens[0]).toBe(tokens[1]);
  for (const token of tokens) expect(token).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);
});

it.each([
  [400, 0],
  [403, 1],
])('logs an address search that ends with %i %i times', (status, times) => {
  const error = vi.fn();
  TestBed.configureTestingModule({ providers: [provideTestGateway({ error })] });
  const failed = vi.fn();
  TestBed.inject(PlaceApiService).getPlacePredictions({ 'vz-place-input': 'x' }).subscribe({ error: failed });
  TestBed.inject(HttpTestingController).expectOne('/pubapi/users/v1/place/predictions').flush(null, { status, statusText: '' });
  expect([failed.mock.calls.length, error.mock.calls.length]).toEqual([1, times]);
});

it("offers the channels of the phone's country, else the usual ones", () => {
  TestBed.configureTestingModule({ providers: [PhoneVerificationStateService] });
  const state = TestBed.inject(PhoneVerificationStateService);
  state.setChannelsByCountry({ 49: ['call'], 33: [], default: ['sms'] });
  expect(state.countryAvailableChannels()).toBeUndefined();
  state.updateUserPhone('49', '151');
  expect(state.countryAvailableChannels()).toEqual(['call']);
  state.updateUserPhone('33');
  expect([state.countryAvailableChannels(), state.userPhone().phone_number]).toEqual([['sms'], '151']);
});

it.each([null, '', 'no JSON', '{"phone_number":7}'])('takes no phone from the stored text %j', (text) => {
  TestBed.configureTestingModule({ providers: [provideTestGateway()] });
  expect(TestBed.inject(PhoneVerificationResponseMapper).phoneFromSessionStorage(text)).toBeUndefined();
});
