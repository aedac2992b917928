import type { SocialCompetition } from '@wv/social-trading/core/competitions';

/** What the list can be cut down to, by its name in the address. */
export const SHOWN = ['joined', 'open', 'upcoming', 'ended'] as const;
export type Shown = (typeof SHOWN)[number];

const BELONGS: Readonly<Record<Shown, (competition: SocialCompetition) => boolean>> = {
  joined: ({ isParticipating }) => isParticipating,
  open: ({ isParticipating, status }) => !isParticipating && status === 'inProgress',
  upcoming: ({ status }) => status === 'upcoming',
  ended: ({ status }) => status === 'ended',
};

export interface Section {
  readonly title: string;
  readonly competitions: readonly SocialCompetition[];
}

/** The competitions under their headings; without a choice, each stands under one. */
export function sectionsOf(competitions: readonly SocialCompetition[], shown?: Shown): readonly Section[] {
  const ofKind = (kind: Shown) => competitions.filter((each) => BELONGS[kind](each));
  const sections = shown
    ? [{ title: `competitions_${shown}`, competitions: ofKind(shown) }]
    : [
        { title: 'competitions_joined', competitions: ofKind('joined').filter(({ status }) => status !== 'ended') },
        { title: 'competitions_open', competitions: ofKind('open') },
        {
          title: 'competitions_others',
          competitions: [...ofKind('upcoming').filter(({ isParticipating }) => !isParticipating), ...ofKind('ended')],
        },
      ];
  return sections.filter((section) => section.competitions.length);
}
