import type { FormDescription } from '@wv/dynamic-forms';
import { forgetNotes } from '../entry-notes';
import { fillInAnswers, keepAnswers } from './registration-answers';

const phone = {
  type: 'phone',
  name: 'phone',
  country_calling_code: { name: 'country_calling_code', value: 'DE' },
  phone_number: { name: 'phone_number', value: '' },
};
const elements = [{ type: 'email', name: 'email' }, phone, { type: 'password', name: 'secret' }, { type: 'button' }];
const form: FormDescription = { script: 'x', sections: [{ pages: [{ rows: [{ elements }] }] }] };
const elementsOf = ({ sections }: FormDescription) => sections[0].pages[0].rows[0].elements;

it('fills a form in with the answers of this tab, all but the password, until somebody is let in', () => {
  sessionStorage.clear();
  expect(fillInAnswers(form)).toEqual(form);
  keepAnswers(form, { email: 'ann@example.com', phone: { country_calling_code: 'CY', phone_number: '99' }, secret: 'Sailing' });
  expect(JSON.stringify(sessionStorage)).not.toContain('Sailing');
  expect(elementsOf(fillInAnswers(form))).toMatchObject([
    { value: 'ann@example.com' },
    { country_calling_code: { value: 'CY' }, phone_number: { value: '99' } },
    elements[2],
    elements[3],
  ]);
  forgetNotes();
  expect(fillInAnswers(form)).toEqual(form);
});
