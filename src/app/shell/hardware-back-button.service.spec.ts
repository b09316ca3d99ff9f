import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { AlertController } from '@ionic/angular/alert-controller';
import { Actions, ofActionDispatched, provideStore, State, Store } from '@ngxs/store';
import { NEVER } from 'rxjs';
import { ApplicationReloadApp } from '@app/server/session/application.actions';
import { KeyboardService } from '@app/device/keyboard/keyboard.service';
import { NativeAppService } from '@app/device/native-app/native-app.service';
import { FlowExit, FlowExitWithConfirmation } from '@app/interaction/flow/flow.actions';
import { flowStates } from '@app/interaction/flow/flow.state';
import { flowDefaults, type FlowStep } from '@app/interaction/flow/flow.types';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { ModalService } from '@app/interaction/modal/modal.service';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { FlowAuthenticationBack } from '@app/store/auth/flow/auth-flow.actions';
import { LogoutService } from '@app/store/auth/logout.service';
import { HardwareBackButtonService } from './hardware-back-button.service';

const wizard = { name: 'auth', backAction: FlowAuthenticationBack };

@State({ name: 'auth', defaults: flowDefaults(wizard) })
@Injectable()
class Login {}

@State({ name: 'accounts', defaults: flowDefaults(wizard) })
@Injectable()
class AnotherWizard {}

interface Situation {
  address?: string;
  isLoading?: boolean;
  alertButtons?: string[];
  hasModal?: boolean;
  wizard?: string;
  step?: Partial<FlowStep>;
}

const addresses = { tab: '/main/tabs/more', page: '/main/tabs/more/security', downtime: '/technical-downtime' };

describe('The back button of the phone', () => {
  it.each<[string, Situation, string[]]>([
    ['logs out of a login that hangs', { isLoading: true, wizard: 'auth' }, ['log out']],
    ['waits for everything else that loads', { isLoading: true, alertButtons: ['OK'], wizard: 'accounts' }, []],
    ['closes an alert', { alertButtons: ['OK'], hasModal: true }, ['close alert']],
    ['leaves an alert that has no button', { alertButtons: [], hasModal: true, wizard: 'auth' }, []],
    ['closes a modal page before it steps back', { hasModal: true, wizard: 'auth' }, ['close modal']],
    ['steps back', { wizard: 'auth', step: { name: 'password', canGoBack: true } }, ['[Flow] Authentication Back']],
    ['leaves the app from its first page', { wizard: 'auth', step: { name: 'user-id' } }, ['leave app']],
    ['leaves the app of a known user', { wizard: 'auth', step: { name: 'password' } }, ['leave app']],
    ['stays where a login has no way back', { wizard: 'auth', step: { name: 'outage' } }, []],
    ['never leaves the app from another wizard', { wizard: 'accounts', step: { name: 'password' } }, []],
    ['asks before it quits', { wizard: 'accounts', step: { canQuit: true } }, ['[Flow] Exit With Confirmation']],
    ['quits at once', { wizard: 'accounts', step: { canQuit: true, ignoreQuitAlert: true } }, ['[Flow] Exit']],
    ['asks on a tab whether to log out', { address: addresses.tab }, ['ask to log out']],
    ['leaves a page over a tab', { address: addresses.page }, ['leave page']],
    ['starts the app again after a downtime', { address: addresses.downtime }, ['[Application] Reload App']],
  ])('%s', async (_, { address = '/', isLoading = false, alertButtons, hasModal, ...flow }, expected) => {
    const done: string[] = [];
    const note = (what: string) => async () => void done.push(what);
    const alert = alertButtons && { buttons: alertButtons, dismiss: note('close alert') };
    TestBed.configureTestingModule({
      providers: [
        { provide: KeyboardService, useValue: {} },
        provideStore([LoadingState, ...flowStates([Login, AnotherWizard])]),
        { provide: Router, useValue: { url: address, events: NEVER } },
        { provide: AlertController, useValue: { getTop: async () => alert } },
        { provide: ModalService, useValue: { getTopOverlay: async () => hasModal, dismiss: note('close modal') } },
        { provide: NavigationService, useValue: { leavePage: note('leave page'), navigateRoot: async () => true } },
        { provide: NativeAppService, useValue: { exitApp: note('leave app') } },
        {
          provide: LogoutService,
          useValue: { logoutWithOutConfirmation: note('log out'), logoutWithConfirmation: note('ask to log out') },
        },
      ],
    });
    const store = TestBed.inject(Store);
    const state = store.snapshot();
    const running = flow.wizard && {
      currentFlow: flow.wizard,
      [flow.wizard]: flowDefaults({ ...wizard, flowSteps: [flow.step as FlowStep] }),
    };
    store.reset({ ...state, loading: { ...state.loading, isLoading }, flow: { ...state.flow, ...running } });
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(FlowAuthenticationBack, FlowExit, FlowExitWithConfirmation, ApplicationReloadApp))
      .subscribe((action) => done.push((action.constructor as unknown as { type: string }).type));

    await TestBed.inject(HardwareBackButtonService).handleHardwareBackButton();
    expect(done).toEqual(expected);
  });
});
