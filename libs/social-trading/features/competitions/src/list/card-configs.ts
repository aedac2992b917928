import {
  CompetitionCardConfig,
  CompetitionListAdditionalStatus,
  CompetitionTypeEnum,
  type SocialCompetition,
  isOneVsOne,
} from '@wv/social-trading/core/competitions';

const badge = (backgroundColorClass: string) => ({
  bannerConfig: { backgroundColorClass, foregroundColorClass: 'text-badge' },
});

/** What cards look like by the state that they show, and by the competition's type. The picture is drawn: see `CardArtComponent`. */
export const competitionCardConfigs = {
  inProgress: {
    [CompetitionTypeEnum.FREE]: badge('bg-brand-500'),
    [CompetitionTypeEnum.PAID]: badge('bg-yellow-500'),
    [CompetitionTypeEnum.ONE_VS_ONE]: badge('bg-gray-500'),
  },
  participating: { disqualified: { canNavigateToCompetition: true } },
} as const satisfies Record<string, Record<string, Partial<CompetitionCardConfig>>>;

/** A copy that knows how its card looks; nothing is known of types without a row. */
export function attachCompetitionCardConfig(competition: SocialCompetition): SocialCompetition {
  const { inProgress, participating } = competitionCardConfigs;
  const { type, isParticipating, _additional } = competition;
  const ofType: Partial<CompetitionCardConfig> | undefined = Object.hasOwn(inProgress, type)
    ? inProgress[type as CompetitionTypeEnum]
    : undefined;
  if (!ofType) return { ...competition, config: undefined };
  const isOut = _additional?.status === CompetitionListAdditionalStatus.Kicked;
  const row = isOut ? { ...participating.disqualified, bannerConfig: { ...ofType.bannerConfig } } : ofType;
  const config = new CompetitionCardConfig({
    ...row,
    canNavigateToCompetition: (row.canNavigateToCompetition ?? true) || isParticipating,
    hasTimeRemaining: !isOneVsOne(competition) || isParticipating,
  });
  return { ...competition, config };
}
