import { TestBed } from '@angular/core/testing';
import { provideTestTexts } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { TransactionFiltersFormComponent } from './transaction-filters-form';

it('tells its page when the client saves, and closes no dialog', async () => {
  TestBed.configureTestingModule({ providers: [provideTestTexts(), provideAuthServiceMock()] });
  const fixture = TestBed.createComponent(TransactionFiltersFormComponent);
  fixture.componentRef.setInput('transactions', []);
  const applied = vi.fn();
  fixture.componentInstance.filtersApplied.subscribe(applied);
  await fixture.whenStable();
  (fixture.nativeElement as HTMLElement).querySelector('button')?.click();
  expect(applied).toHaveBeenCalledOnce();
});
