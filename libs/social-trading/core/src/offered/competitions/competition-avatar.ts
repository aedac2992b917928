import type * as z from 'zod/mini';
import type { CompetitionAvatarSchema } from '../../competitions/competition';

export type CompetitionAvatar = z.output<typeof CompetitionAvatarSchema>;
