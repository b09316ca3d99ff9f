import { Observable } from 'rxjs';

/** What the calls that begin at present belong to. */
let beginning: 'change' | 'follow-up' | undefined;

/** Gives back how to go on once the answer is there: whatever a change or its follow-ups set off follows the change, too. */
export function rememberBeginning(): { isFollowUp: boolean; goOn: (run: () => void) => void } {
  const isFollowUp = beginning === 'follow-up';
  return { isFollowUp, goOn: beginning ? (run) => within('follow-up', run) : (run) => run() };
}

/** For a call that changes something for good. Its own failure is told; what is fetched after it fails quietly. */
export function asChange<T>(call: Observable<T>): Observable<T> {
  return new Observable((caller) => within('change', () => call.subscribe(caller)));
}

/** For what is fetched after a change. Nobody who has just sold something must hear "try again later". */
export function asFollowUp<T>(call: Observable<T>): Observable<T> {
  return new Observable((caller) => beginFollowUps(() => call.subscribe(caller)));
}

/** The same for calls that nobody waits for. */
export function beginFollowUps<T>(begin: () => T): T {
  return within('follow-up', begin);
}

function within<T>(own: typeof beginning, run: () => T): T {
  const former = beginning;
  beginning = own;
  try {
    return run();
  } finally {
    beginning = former;
  }
}
