import { Directive, inject } from '@angular/core';
import { ignoreFailure } from '@wv/core/util';
import { AutocompleteOverlayService, type Suggestion } from '@wv/design-system/autocomplete';
import { type Observable, catchError, fromEvent, map, of, switchMap, takeUntil, timer } from 'rxjs';
import { InputAutocompleteDirective } from './input-autocomplete';
import { PlaceApiService } from './place-api.service';
import { injectPlaceSessionToken } from './place-session-token';

/** Fewer letters match half a country. */
const SHORTEST_SEARCH = 3;
/** In ms: a search begins when the client pauses. */
const PAUSE = 250;

/** Suggests addresses for the street of a form, and fills in the rest of the one that is chosen. Other forms stay as they are. */
@Directive({ selector: 'wv-dynamic-form[wvAddressLookup]', providers: [AutocompleteOverlayService] })
export class AddressLookupDirective extends InputAutocompleteDirective {
  protected readonly field = 'street_name';
  private readonly places = inject(PlaceApiService);
  private readonly token = injectPlaceSessionToken();

  protected suggest(value: string): Observable<readonly Suggestion[]> {
    const search = value.trim();
    if (search.length < SHORTEST_SEARCH) return of([]);
    return timer(PAUSE).pipe(
      switchMap(() => this.places.getPlacePredictions(this.headersWith('vz-place-input', search))),
      map(({ data }) => data.predictions.map(({ place_id, description }) => ({ key: place_id, value: description }))),
      catchError(() => of([])), // logged where it arises; the client goes on typing
    );
  }

  protected choose({ key }: Suggestion): void {
    const details = this.places.getPlaceDetails(this.headersWith('vz-place-id', key));
    // What the client types meanwhile counts.
    details
      .pipe(takeUntil(fromEvent(this.host, 'input')), ignoreFailure())
      .subscribe(({ data }) => Object.entries(data).forEach(([name, value]) => this.answer(name, value ?? '')));
  }

  /** Headers hold nothing but Latin letters. */
  private headersWith(name: string, value: string): Record<string, string> {
    return { [name]: encodeURIComponent(value), 'vz-place-session-token': this.token() };
  }
}
