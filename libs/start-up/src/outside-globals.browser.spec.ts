import { getPlatform } from '@wv/core/util';
import { keepGlobalsFromContent } from './outside-globals';

it('never mistakes an element for the native bridge or for a variable that others set', () => {
  keepGlobalsFromContent();
  document.body.insertAdjacentHTML('beforeend', '<b id="Capacitor"></b><b id="gtag"></b><b id="unknown"></b>');
  const { gtag, unknown } = window as unknown as Record<string, unknown>;
  expect([getPlatform(), gtag, unknown]).toEqual(['web', undefined, document.getElementById('unknown')]);
});
