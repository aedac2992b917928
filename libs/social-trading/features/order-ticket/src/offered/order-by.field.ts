import { Component, DestroyRef, type OnInit, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { FieldType, type FieldTypeConfig } from '@ngx-formly/core';
import { IconComponent } from '@wv/design-system/icon';
import { FadeInDirective, FadeOutDirective } from '@wv/social-trading/ui/figures';
import { distinctUntilChanged, startWith, skip } from 'rxjs';

interface OrderByProps {
  /** The control of the same form that holds the sort key. */
  readonly match: string;
}

interface SortBy {
  readonly key: string;
  readonly direction: string;
}

/** Turns a sort round. Its value is the key and the direction, "equity|asc". */
@Component({
  selector: 'common-form-order-by',
  imports: [FadeInDirective, FadeOutDirective, IconComponent, TranslocoPipe],
  template: `
    @if (matched) {
      <button fadeIn fadeOut type="button" [attr.aria-label]="'ticket_turn_sort' | transloco" (click)="turn()">
        <wv-ion-icon [name]="sortBy()?.direction === 'asc' ? 'fa-arrow-up-wide-short' : 'fa-arrow-down-wide-short'" />
      </button>
    }
  `,
})
export class OrderByField extends FieldType<FieldTypeConfig<OrderByProps>> implements OnInit {
  protected readonly sortBy = signal<SortBy | undefined>(undefined);
  private readonly route = inject(ActivatedRoute);
  private readonly destroyed = inject(DestroyRef);

  protected get matched(): string {
    return this.form.get(this.props.match)?.value;
  }

  ngOnInit(): void {
    const [key, direction] = this.route.snapshot.queryParamMap.get('orderBy')?.split('|') ?? [];
    if (key) this.sortBy.set({ key, direction });
    const match = this.form.get(this.props.match);
    match?.valueChanges
      .pipe(startWith(match.value), distinctUntilChanged(), skip(1), takeUntilDestroyed(this.destroyed))
      .subscribe((chosen: string) => this.sort(chosen, 'asc'));
  }

  protected turn(): void {
    this.sort(this.matched, this.sortBy()?.direction === 'asc' ? 'desc' : 'asc');
  }

  private sort(key: string, direction: string): void {
    if (key) this.sortBy.set({ key, direction });
    this.formControl.setValue(key ? `${key}|${direction}` : null);
  }
}
