export const CompetitionStatus = { IN_PROGRESS: 'inProgress', UPCOMING: 'upcoming', ENDED: 'ended' } as const;
export type CompetitionStatus = (typeof CompetitionStatus)[keyof typeof CompetitionStatus];
