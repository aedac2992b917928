import { inject } from '@angular/core';
import { UserStore } from '@wv/domains/shared/user';
import { EMPTY, type Observable } from 'rxjs';

/** Returns a function that makes a request in the name of the client's profile; without one there is no inbox to ask for. */
export function injectForProfile() {
  const { profileId } = inject(UserStore);
  return <Answer>(request: (profileId: number) => Observable<Answer>): Observable<Answer> => {
    const id = profileId();
    return id ? request(id) : EMPTY;
  };
}
