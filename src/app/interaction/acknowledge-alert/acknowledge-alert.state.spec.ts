import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular/alert-controller';
import { provideStore, Store } from '@ngxs/store';
import { Observable } from 'rxjs';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { browserDeviceServices } from '@app/device/browser-device-services';
import { type FakeAlertController, provideAlertTesting, settled } from '../../../testing/fake-alerts';
import { AlertState } from '../alert/alert.state';
import { AcknowledgeAlertShowAcknowledgeAlert } from './acknowledge-alert.actions';
import { AcknowledgeAlertState } from './acknowledge-alert.state';

const confirm = 'acknowledgement-alert-confirm';
const deny = 'acknowledgement-alert-deny';

describe('AcknowledgeAlertState', () => {
  let store: Store;
  let controller: FakeAlertController;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [provideStore([AlertState, AcknowledgeAlertState]), browserDeviceServices(), provideAlertTesting()],
    });
    store = TestBed.inject(Store);
    controller = TestBed.inject(AlertController) as unknown as FakeAlertController;
  });

  /** A caller whose server answer asks a question; gives what the caller has heard since. */
  function ask(data: string, rethrowOnDeny = false): string[] {
    const heard: string[] = [];
    new Observable<unknown>((subscriber) => {
      const message = { title: data, text: data, denyAction: 'no', confirmAction: 'yes' };
      store.dispatch(new AcknowledgeAlertShowAcknowledgeAlert({ message, subscriber, data, rethrowOnDeny }));
    }).subscribe({
      next: (value) => heard.push(String(value)),
      error: (failure: Error) => heard.push(failure.message),
      complete: () => heard.push('end'),
    });
    return heard;
  }

  it.each([
    [confirm, false, ['order', 'end']],
    [deny, false, ['end']],
    [deny, true, ['User Acknowledgement denied']],
    [undefined, true, ['User Acknowledgement denied']],
  ])('answers %s (failing after a denial: %s) with %s', async (role, rethrowOnDeny, expected) => {
    const heard = ask('order', rethrowOnDeny);
    await settled();
    expect(heard).toEqual([]);
    await controller.press(role);
    expect(heard).toEqual(expected);
  });

  it('never lets the answer to one question confirm another', async () => {
    const first = ask('first', true);
    await settled();
    const second = ask('second');
    await settled();
    expect(first).toEqual(['User Acknowledgement denied']);
    expect(second).toEqual([]);
    expect(controller.onScreen.map((alert) => alert.textContent)).toEqual(['second']);
    await controller.press(confirm);
    expect(second).toEqual(['second', 'end']);
  });

  it("ignores other alerts' answers, and never asks a question that was replaced before its turn", async () => {
    store.dispatch(new AlertQueue({ id: 'other', actions: [] }));
    await settled();
    ask('replaced');
    ask('replaced too');
    const heard = ask('wanted');
    store.dispatch(new AlertQueue({ id: 'last', actions: [] }));
    await controller.press(confirm);
    expect(heard).toEqual([]);
    expect(controller.onScreen.map((alert) => alert.textContent)).toEqual(['wanted']);
    await controller.press(confirm);
    expect(heard).toEqual(['wanted', 'end']);
    expect(controller.onScreen.map(({ id }) => id)).toEqual(['last']);
  });
});
