export { SocialCompetitionsStore } from '../vocabulary/social-competitions.store';
