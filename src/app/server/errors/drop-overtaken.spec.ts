import { Subject } from 'rxjs';
import { dropOvertaken } from './drop-overtaken';

describe('dropOvertaken', () => {
  /** Sends a request of a state and records what comes of it. */
  function send(state: object, name: string, isStillWanted?: () => boolean) {
    const server = new Subject<string>();
    const seen: string[] = [];
    server.pipe(dropOvertaken(state, name, isStillWanted)).subscribe({
      next: (answer) => seen.push(answer),
      error: () => seen.push('failed'),
      complete: () => seen.push('complete'),
    });
    return { server, seen };
  }

  it('drops a late answer and a late failure of the same request, not of another', () => {
    const state = {};
    const [older, failing, other] = [send(state, 'details'), send(state, 'details'), send(state, 'list')];
    const otherState = send({}, 'details');
    const newest = send(state, 'details');
    for (const call of [newest, older, other, otherState]) {
      call.server.next('answer');
      call.server.complete();
    }
    failing.server.error('late');
    expect([older, failing].map((call) => call.seen)).toEqual([['complete'], ['complete']]);
    expect([newest, other, otherState].map((call) => call.seen)).toEqual(Array(3).fill(['answer', 'complete']));
  });

  it('drops the answer for something the page no longer shows', () => {
    let shownId = 1;
    const call = send({}, 'details', () => shownId === 1);
    shownId = 2;
    call.server.next('answer');
    expect(call.seen).toEqual([]);
  });
});
