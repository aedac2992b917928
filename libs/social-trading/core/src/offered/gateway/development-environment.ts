import { type StEnvironment, development } from '../../gateway/environment';

export const developmentEnvironment: StEnvironment = development;
