import { TestBed } from '@angular/core/testing';
import { Store } from '@ngxs/store';
import { BehaviorSubject } from 'rxjs';
import { getRun } from './flow.selectors';
import { WizardEntries } from './wizard-entries';

it('what was typed stays in memory no longer than its wizard runs', () => {
  const run$ = new BehaviorSubject<number | null>(1);
  const selectSnapshot = (selector: unknown) => (selector === getRun ? run$.value : { setCurrentStepAction: {} });
  TestBed.configureTestingModule({ providers: [{ provide: Store, useValue: { select: () => run$, selectSnapshot } }] });
  const entries = TestBed.inject(WizardEntries);
  entries.keep(1, 'account', [['number', 'CH79']]);
  expect([...entries.recall('account')]).toEqual([['number', 'CH79']]);
  run$.next(null);
  run$.next(1);
  expect([...entries.recall('account')]).toEqual([]);
});
