import { HttpErrorResponse, type HttpInterceptorFn } from '@angular/common/http';
import { Injector, inject } from '@angular/core';
import { HostFeatureFlag, environment } from '@wv/core/config';
import { Logger, NotSentError } from '@wv/core/data-access';
import { FeatureFlagsService } from '@wv/domains/shared/data-access';
import { injectAuthService } from '@wv/tokens/auth';
import { tap, throwError } from 'rxjs';
import { isGuardedRequest } from './guarded-request';
import { NetworkService } from './network.service';
import { NoNetworkNotificationService } from './no-network-notification.service';

/** The first of the request chain: it knows requests by their path in the endpoint table. */
export const NoNetworkInterceptor: HttpInterceptorFn = (request, next) => {
  if (!isGuardedRequest(request.url)) return next(request);

  const injector = inject(Injector);
  const logger = inject(Logger);
  const { isAuthenticated } = injectAuthService();
  const notify = () => injector.get(NoNetworkNotificationService).showNoNetworkNotification();

  if (isAuthenticated() && blocksActions() && isOffline(inject(NetworkService))) {
    notify();
    const { url, method } = request;
    logger.warn('Attempting to make a request while no internet connection was detected.', { url, method });
    return throwError(() => new NotSentError('No network connection'));
  }

  return next(request).pipe(
    tap({
      error: (error) => {
        const fault = isAuthenticated() ? undefined : describeLoss(error);
        if (!fault) return;
        error.handled = true;
        notify();
        logger.warn(`[CORE] The request to ${request.url} has an ${fault} response`, error);
      },
    }),
  );
};

const blocksActions = (): boolean =>
  inject(FeatureFlagsService).isEnabled(
    HostFeatureFlag.EnableActionCannotBePerformedNotification,
    environment.featureFlags.enableActionCannotBePerformedNotification,
  )();

const isOffline = ({ isReady, isConnected }: NetworkService): boolean => isReady() && !isConnected();

/** While signed out, there is no socket to judge the network by, only answers that are missing or come from someone else. */
function describeLoss(error: unknown): 'empty' | 'invalid JSON' | undefined {
  if (!(error instanceof HttpErrorResponse)) return undefined;
  if (error.error instanceof SyntaxError || error.error?.error instanceof SyntaxError) return 'invalid JSON';
  return error.status === 0 ? 'empty' : undefined;
}
