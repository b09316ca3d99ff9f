import { Subject } from 'rxjs';
import { onceAtATime } from './once-at-a-time';

describe('onceAtATime', () => {
  function submit(state: object, server: Subject<string>, sent: string[]) {
    const seen: string[] = [];
    onceAtATime(state, 'submit', () => {
      sent.push('order');
      return server;
    }).subscribe({ next: (answer) => seen.push(answer), error: () => seen.push('ended without success') });
    return seen;
  }

  it('sends what is tapped twice once, tells its success once and can be used again', () => {
    const [state, sent] = [{}, [] as string[]];
    let server = new Subject<string>();
    const [first, second] = [submit(state, server, sent), submit(state, server, sent)];
    expect([sent, second]).toEqual([['order'], []]);
    server.next('placed');
    server.complete();
    expect([first, second]).toEqual([['placed'], ['ended without success']]);

    server = new Subject();
    const [refused, tappedAgain] = [submit(state, server, sent), submit(state, server, sent)];
    server.error('refused');
    expect([refused, tappedAgain]).toEqual([['ended without success'], ['ended without success']]);
    submit(state, new Subject(), sent);
    expect(sent).toHaveLength(3);
  });
});
