import { languageOfDevice } from './follow-language';

it.each([
  [['ar-EG', 'en'], 'ar'],
  [['en-GB', 'ar'], 'en'],
  [['eo', 'vi-VN'], 'vn'],
  [['eo'], undefined],
])('reads %j as the language %s', (tags, language) => {
  expect(languageOfDevice(tags)).toBe(language);
});
