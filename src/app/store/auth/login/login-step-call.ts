import { inject, Injectable } from '@angular/core';
import { Store, type StateContext } from '@ngxs/store';
import { map, tap, type Observable } from 'rxjs';
import { AuthUpdateNevisStatus, LoginStatus } from '@app/server/actions/auth.actions';
import { BootFetchBootInfo } from '@app/server/boot/boot.actions';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { requestOvertaken } from '@app/server/errors/silent-failures';
import { getCurrentFlow } from '@app/interaction/flow/flow.selectors';
import type { AuthStep } from '../flow/auth-step';
import { handleAuthenticationResponse } from './handle-authentication-response';
import type { LoginAnswer } from './login-answer';
import { LoginServer } from './login-server';
import type { LoginStepStateModel } from './login-step';

export interface LoginStepCallOptions {
  /** The step that asks, where the alerts depend on it. */
  source?: AuthStep;
  /** Once it says no, the answer is dropped with all that it would open or say. */
  isCurrent?: () => boolean;
}

/** What the steps between user id and session have in common when they ask the login server. */
@Injectable({ providedIn: 'root' })
export class LoginStepCall {
  private readonly store = inject(Store);
  private readonly loginServer = inject(LoginServer);

  /** Emits the status that the answer stands for. */
  ask<State extends LoginStepStateModel>(
    context: StateContext<State>,
    action: string,
    request: object,
    options?: LoginStepCallOptions,
  ): Observable<LoginStatus> {
    return this.receive(context, this.loginServer.ask(action, request), options);
  }

  /** The same for an answer that was asked for in another way. */
  receive<State extends LoginStepStateModel>(
    context: StateContext<State>,
    answer$: Observable<LoginAnswer | null>,
    { source, isCurrent = () => true }: LoginStepCallOptions = {},
  ): Observable<LoginStatus> {
    return answer$.pipe(
      tap(() => {
        if (!isCurrent()) {
          throw requestOvertaken;
        }
      }),
      handleAuthenticationResponse(context as unknown as StateContext<LoginStepStateModel>, { source }),
      handleRequestErrors(context, { isCurrent }),
      map(() => context.getState().nevisStatus),
    );
  }

  /** Opens the page that the status asks for, or the session of a participant who is signed in. */
  moveOn(status: LoginStatus, followsChange = false): Observable<void> {
    const isIn = status === LoginStatus.AUTHENTICATED;
    return this.store.dispatch(isIn ? new BootFetchBootInfo(followsChange) : new AuthUpdateNevisStatus(status));
  }

  /** Tells later whether the participant is still at the step that is shown now. */
  followStep(): () => boolean {
    const step = this.currentStep();
    return () => this.currentStep() === step;
  }

  private currentStep(): string | undefined {
    const wizard = this.store.selectSnapshot(getCurrentFlow);
    return wizard?.flowSteps[wizard.currentStepIndex]?.name;
  }
}
