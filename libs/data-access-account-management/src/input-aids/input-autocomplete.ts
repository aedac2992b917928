import { DestroyRef, Directive, ElementRef, type OnInit, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AutocompleteOverlayService, type Suggestion } from '@wv/design-system/autocomplete';
import { EMPTY, type Observable, filter, fromEvent, switchMap } from 'rxjs';

/** Suggests answers to one field of a form while the client types. */
@Directive()
export abstract class InputAutocompleteDirective implements OnInit {
  /** The name of the field. */
  protected abstract readonly field: string;
  protected readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly overlay = inject(AutocompleteOverlayService);
  private readonly lifetime = inject(DestroyRef);
  private isAnswering = false;

  ngOnInit(): void {
    fromEvent(this.host, 'input')
      .pipe(
        filter(({ target }) => !this.isAnswering && !!target && target === this.find(this.field)),
        switchMap(({ target }) => {
          const input = target as HTMLInputElement;
          const open = (options: readonly Suggestion[]) =>
            options.length ? this.overlay.attachToElement(input, options) : EMPTY;
          return this.suggest(input.value).pipe(switchMap(open));
        }),
        takeUntilDestroyed(this.lifetime),
      )
      .subscribe((option) => this.choose(option));
  }

  protected abstract suggest(value: string): Observable<readonly Suggestion[]>;
  protected abstract choose(option: Suggestion): void;

  /** As if the client had typed it: whatever checks or masks the field does so again. */
  protected answer(name: string, value: string): void {
    const input = this.find(name);
    if (!input) return;
    this.isAnswering = true;
    input.value = value;
    input.dispatchEvent(new Event('input', { bubbles: true }));
    this.isAnswering = false;
  }

  private find(name: string): HTMLInputElement | null {
    return this.host.querySelector(`input[id='${name}'], input[name='${name}']`);
  }
}
