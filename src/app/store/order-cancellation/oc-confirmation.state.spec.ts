import { TestBed } from '@angular/core/testing';
import { Actions, ofActionDispatched, provideStore, Store } from '@ngxs/store';
import { Subject } from 'rxjs';
import { ExceptionsSendNonFieldMessages } from '@app/server/errors/exception.actions';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { PortfolioState } from '../portfolio/portfolio.state';
import {
  OcConfirmationState,
  OrderCancellationCompleted,
  OrderCancellationSubmitOrderCancellation,
} from './oc-confirmation.state';

const accepted = { type: 'CONFIRMATION', text: 'Cancelled' };
const refused = { type: 'ERROR', text: 'Executed already' };

describe('the cancellation of an order', () => {
  it.each([
    ['an accepted one', accepted, [accepted], ['done', 'failed'], 1, 0],
    ['one without a word', undefined, null, ['done', 'failed'], 1, 0],
    ['one refused by the answer', refused, [refused], ['failed', 'failed'], 0, 1],
  ])('asked for twice: %s', (_, message, messages, expectedOutcomes, refreshes, banners) => {
    const submit = new Subject<unknown>();
    // The portfolio can't be refreshed, which changes nothing about the order.
    const failing = new Subject<unknown>();
    const webApi = { get: vi.fn((controller: string) => (controller === 'orderCancellation' ? submit : failing)) };
    TestBed.configureTestingModule({
      providers: [
        { provide: WebApiService, useValue: webApi },
        provideStore([LoadingState, OcConfirmationState, PortfolioState]),
      ],
    });
    const store = TestBed.inject(Store);
    const heard: object[] = [];
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(OrderCancellationCompleted, ExceptionsSendNonFieldMessages))
      .subscribe((action) => heard.push(action));
    const outcomes: string[] = [];
    const reasons: object[] = [];
    for (let time = 0; time < 2; time++) {
      store.dispatch(new OrderCancellationSubmitOrderCancellation()).subscribe({
        next: () => outcomes.push('done'),
        error: ({ InnerException }: { InnerException?: { messages: object[] } }) => {
          outcomes.push('failed');
          reasons.push(...(InnerException?.messages ?? []));
        },
      });
    }
    submit.next({ message });
    submit.complete();
    failing.error({ Message: 'M' });

    expect(webApi.get.mock.calls.filter(([controller]) => controller === 'orderCancellation')).toHaveLength(1);
    expect(outcomes.sort()).toEqual(expectedOutcomes);
    expect(heard.filter((action) => action instanceof OrderCancellationCompleted)).toHaveLength(refreshes);
    expect(heard.filter((action) => action instanceof ExceptionsSendNonFieldMessages)).toHaveLength(banners);
    expect(store.selectSnapshot(OcConfirmationState.getMessages)).toEqual(messages);
    // Whoever has left the page by then is told the reason in an alert.
    expect(reasons).toEqual(message === refused ? [refused] : []);
  });
});
