import { ApiGatewayEffects } from './api-gateway.effects';
import { FeatureFlagEffects } from './feature-flag.effects';
import { UserEffects } from './user.effects';

export const effectsClasses = [UserEffects, FeatureFlagEffects, ApiGatewayEffects];
