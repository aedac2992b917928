import * as tables from '.';

const { enumToTranslationKey, ...all } = tables;
const { CommonKeys, SocialTradingKeys, CompetitionKeys, ErrorKeys, ValidationMessageKeys } = all;

it('reads the words of every table apart', () => {
  const members = Object.entries(all).flatMap(([table, each]) => Object.keys(each).map((member) => `${table}.${member}`));
  expect(members.filter((member) => !/^\w+\.[^\s,'"]+$/.test(member))).toEqual([]);
});

it.each([
  [CommonKeys.return, 'common.return'],
  [SocialTradingKeys.return, 'socialTrading.1mReturn'],
  [CompetitionKeys.top_performer, 'competitions.tiers.top_performer'],
  [CompetitionKeys.top_performer_title, 'competitions.tiers.top_performer.title'],
  [CompetitionKeys.live, 'competitions.live'],
  [ValidationMessageKeys.alphaNumericOnly, 'validationMessages.alphaNumericOnly:'],
  [ValidationMessageKeys.passwordValidation, 'validationMessage.passwordValidation'],
  [ErrorKeys.blacklistedEmail, 'blacklistedEmail'],
])('reads %s', (key, expected) => {
  expect(key).toBe(expected);
});

it("finds the key of a gateway's value, and nothing for one that no member is named after", () => {
  const find = (value: unknown) => enumToTranslationKey(value, ErrorKeys);
  expect(['RequirementsNotPassed', 'toString', undefined].map(find)).toEqual([
    'error.AccountNotPassedRequirementsForJoinCompetition',
    undefined,
    undefined,
  ]);
});
