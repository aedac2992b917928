import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { toArray } from 'rxjs';
import { RBACheckService } from './rba-check.service';

it('sends only a client who owes the assessment to its form, and remembers the way back', () => {
  const navigateByUrl = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: Router, useValue: { navigateByUrl } }] });
  const gate = TestBed.inject(RBACheckService);
  const answers: boolean[][] = [];
  for (const status of ['MANDATORY', 'OPTIONAL', undefined] as const) {
    gate
      .check(`from-${status}`, status)
      .pipe(toArray())
      .subscribe((values) => answers.push(values));
  }
  expect(answers).toEqual([[], [true], [true]]);
  expect(navigateByUrl.mock.calls).toEqual([['/member/rba-form']]);
  expect(gate.returnUrl).toBe('from-MANDATORY');
});
