import { TestBed } from '@angular/core/testing';
import { Store } from '@ngxs/store';
import { BehaviorSubject } from 'rxjs';
import { getRun } from './flow.selectors';
import { WizardEntries } from './wizard-entries';

let run$: BehaviorSubject<number | null>;
let entries: WizardEntries;

beforeEach(() => {
  run$ = new BehaviorSubject<number | null>(1);
  const selectSnapshot = (selector: unknown) => (selector === getRun ? run$.value : { setCurrentStepAction: {} });
  TestBed.configureTestingModule({ providers: [{ provide: Store, useValue: { select: () => run$, selectSnapshot } }] });
  entries = TestBed.inject(WizardEntries);
});

it('what was typed stays in memory no longer than its wizard runs', () => {
  entries.keep(1, 'account', [['number', 'CH79']]);
  expect([...entries.recall('account')]).toEqual([['number', 'CH79']]);
  run$.next(null);
  run$.next(1);
  expect([...entries.recall('account')]).toEqual([]);
});

/** What the server proposes for a bank once "Rheinbank" has been sent and "Rheinbank AG" typed over it. */
const proposals: [what: string, name: string | null, isKept: boolean][] = [
  ['nothing', null, true],
  ['what was sent', 'Rheinbank', true],
  ['what was sent in another notation', 'RHEIN BANK', true],
  ['the bank of another account', 'Limmatbank', false],
];

for (const [what, name, isKept] of proposals) {
  it(`what was typed ${isKept ? 'stays' : 'goes as a whole'} when the server proposes ${what}`, () => {
    const typed = [
      ['name', 'Rheinbank AG'],
      ['code', '00762'],
    ] as const;
    for (const value of ['', 'Rheinbank', 'Rheinbank AG']) {
      entries.follow(1, 'bank', [['name', value]]);
    }
    entries.keep(1, 'bank', typed);
    const proposed = [
      ['name', name],
      ['city', 'Zurich'],
    ] as const;
    expect([...entries.recall('bank', proposed)]).toEqual(isKept ? typed : []);
  });
}
