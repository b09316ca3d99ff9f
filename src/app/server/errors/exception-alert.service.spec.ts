import { Injectable, provideZonelessChangeDetection } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { Action, Actions, provideStore, State, Store, type StateContext } from '@ngxs/store';
import { ALERT_STATE, AlertQueue, type AlertConfig, type AlertStateModel } from '../actions/alert.actions';
import { ExceptionApplicationException, ExceptionClearAll, ExceptionServerException } from './exception.actions';
import { ServerException } from '../web-api/server-exception';
import { ExceptionAlertComponent } from './exception-alert.component';
import { ExceptionState } from './exception.state';
import { NpiRequiredAlert } from './precondition-error';

@State({ name: 'authState', defaults: { isLoggedIn: false, userId: '' } })
@Injectable()
class LoginState {}

@State<Partial<AlertStateModel>>({ name: ALERT_STATE, defaults: { queuedAlerts: [] } })
@Injectable()
class UnansweredAlerts {
  @Action(AlertQueue)
  queue({ getState, patchState }: StateContext<AlertStateModel>, { payload }: AlertQueue): void {
    patchState({ queuedAlerts: [...getState().queuedAlerts, payload] });
  }
}

describe('ExceptionAlertComponent', () => {
  const navigateRoot = vi.fn();
  let store: Store;
  let dispatched: { constructor: { type: string }; payload?: AlertConfig; source?: string }[];

  function start(isLoggedIn: boolean): void {
    navigateRoot.mockClear();
    TestBed.configureTestingModule({
      providers: [
        provideZonelessChangeDetection(),
        provideStore([LoginState, ExceptionState, UnansweredAlerts], { developmentMode: true }),
        { provide: NavController, useValue: { navigateRoot } },
      ],
    });
    store = TestBed.inject(Store);
    store.reset({ ...store.snapshot(), authState: { isLoggedIn, userId: '1' } });
    TestBed.createComponent(ExceptionAlertComponent);
    dispatched = [];
    TestBed.inject(Actions).subscribe(({ status, action }) => {
      if (status === 'DISPATCHED') {
        dispatched.push(action);
      }
    });
  }

  const exception = (status: number, body: object | string) =>
    new ExceptionServerException([
      new ServerException(typeof body === 'string' ? body : JSON.stringify(body), status, 'Failed'),
    ]);
  const reactions = () => dispatched.filter((action) => !(action instanceof ExceptionServerException));
  const alerts = () => dispatched.filter((action) => action instanceof AlertQueue).map((action) => action.payload);

  it('shows a failure of several calls once, and again when it happens after the answer', () => {
    start(true);
    const { payload } = exception(500, { message: 'Try later' });
    store.dispatch(new ExceptionServerException([...payload]));
    store.dispatch(new ExceptionServerException([...payload]));
    expect(alerts()).toHaveLength(1);
    store.reset({ ...store.snapshot(), alert: { queuedAlerts: [] } });
    store.dispatch(new ExceptionServerException([...payload]));
    expect(alerts()).toEqual(
      Array(2).fill(
        expect.objectContaining({
          id: 'server-exception',
          headerNlsKey: 'global.error.GenericAlertHeader',
          message: 'Try later',
          actions: [{ textKey: 'global.button.Ok', action: null }],
        }),
      ),
    );
  });

  it('leads from the login to the downtime page when a page answers in place of the service', () => {
    start(false);
    store.dispatch(exception(415, '<html></html>'));
    expect(reactions().map((action) => action.constructor.type)).toEqual(['[Loading] Stop Loader']);
    expect(navigateRoot).toHaveBeenCalledWith('/technical-downtime', expect.anything());
  });

  it('ends the session of a logged-in participant for the same failure', () => {
    start(true);
    store.dispatch(exception(415, '<html></html>'));
    expect(reactions().map((action) => action.constructor.type)).toEqual([
      '[FileProxy] Log Exception Entry To File Proxy',
      '[Application] End Session',
      '[Alert] Queue',
    ]);
    expect(reactions()[1].source).toBe('general-error');
    expect(navigateRoot).not.toHaveBeenCalled();
  });

  it.each<[string, (string | null | undefined)[]]>([
    ['PRE_TRADE_REQUEST_APPROVAL', ['pre-trade-request', null]],
    ['PRE_TRADE_AWAITING_APPROVAL', [null]],
    ['MIFID_NPI', NpiRequiredAlert.actions.map((button) => button.action)],
  ])('offers what %s asks for, also beside a plain alert with the same text', (type, buttons) => {
    start(true);
    store.dispatch(exception(500, { message: 'Ask first' }));
    store.dispatch(exception(409, { type, title: 'Approval', message: 'Ask first' }));
    expect(alerts()).toHaveLength(2);
    expect(alerts()[1]?.actions.map((button) => button.action)).toEqual(buttons);
  });

  it('tells of a failed promise by the reason of the failure, which outlives the clearing of messages', () => {
    start(true);
    store.dispatch(new ExceptionApplicationException({ message: { rejection: new Error('inner') } }));
    expect(alerts()[0]?.message).toBe('inner');
    store.dispatch(new ExceptionClearAll());
    expect(store.selectSnapshot(ExceptionState.getState)).toEqual({
      app: 'inner',
      global: [],
      field: [],
      nonField: [],
    });
  });
});
