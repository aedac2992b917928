import { inject } from '@angular/core';
import { type ActivatedRouteSnapshot, type Routes, type UrlTree, Router } from '@angular/router';
import { PATHS } from '@wv/core/config';
import { SocialCompetitionService } from '@wv/social-trading/core/competitions';
import { type Observable, catchError, map, of } from 'rxjs';

/** To the competition that an account belongs to, or to the list. */
function leadToCompetition({ params }: ActivatedRouteSnapshot): Observable<UrlTree> {
  const [router, competitions] = [inject(Router), inject(SocialCompetitionService)];
  const login = Number(params['login']);
  return competitions.getList().pipe(
    map(({ data }) => data.readable.find(({ _additional: own }) => own?.login === login)?.id),
    catchError(() => of(undefined)), // logged where it arose
    map((id) => router.createUrlTree(['/', PATHS.competitions, ...(id ? [id] : [])])),
  );
}

export const findByAccount: Routes = [{ path: '', canActivate: [leadToCompetition], children: [] }];
