import * as tables from '.';

const { enumToTranslationKey, ...all } = tables;
const { CommonKeys, SocialTradingKeys, CompetitionKeys, ErrorKeys, ValidationMessageKeys } = all;

it('holds every member once', () => {
  expect(Object.entries(all).map(([name, table]) => [name, Object.keys(table).length])).toEqual(
    Object.entries({
      CommonKeys: 303,
      CompetitionKeys: 147,
      CompetitionRequirementKeys: 22,
      ErrorKeys: 64,
      FaqKeys: 1,
      HeaderKeys: 1,
      PlaceholderKeys: 29,
      PortfolioKeys: 34,
      ProviderAreaKeys: 57,
      SettingKeys: 37,
      SocialCompetitionRequirementKeys: 25,
      SocialCompetitionsKeys: 146,
      SocialTradingKeys: 124,
      UserValidationKeys: 6,
      ValidationMessageKeys: 27,
      WalletKeys: 9,
    }),
  );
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
