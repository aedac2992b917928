import type { GatewayCompetition } from './competition';

export const CompetitionStatus = { IN_PROGRESS: 'inProgress', UPCOMING: 'upcoming', ENDED: 'ended' } as const;
export type CompetitionStatus = (typeof CompetitionStatus)[keyof typeof CompetitionStatus];

export const CompetitionTypeEnum = { FREE: 'free', PAID: 'paid', ONE_VS_ONE: 'oneVsOne' } as const;
export type CompetitionTypeEnum = (typeof CompetitionTypeEnum)[keyof typeof CompetitionTypeEnum];

/** How the client stands in a competition. Whoever was disqualified is "Kicked". */
export const CompetitionListAdditionalStatus = { Joined: 'Joined', Kicked: 'Kicked' } as const;

/** Also of kinds that are named after it. */
export const isOneVsOne = ({ type }: Pick<GatewayCompetition, 'type'>): boolean => type.includes(CompetitionTypeEnum.ONE_VS_ONE);

export const isFull = ({
  type,
  participantsLimit,
  participantsCounters,
}: Pick<GatewayCompetition, 'type' | 'participantsLimit' | 'participantsCounters'>): boolean =>
  type === CompetitionTypeEnum.PAID && participantsLimit <= participantsCounters.total;
