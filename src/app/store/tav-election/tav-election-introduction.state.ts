import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { catchError, of, switchMap, throwError, type Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { requestOvertaken } from '@app/server/errors/silent-failures';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { FlowRequestCancellation } from '@app/interaction/flow/flow.actions';
import type { LinkArguments } from '@app/interaction/navigation/link-arguments';
import type { DynamicForm } from '@app/interaction/server-form';
import { TavElectionEndpoint } from './tav-election-wizard';
import type { ElectionIntroductionResponse } from './tav-election.types';
import { isElectionOpen } from './to-election-summary';

export class TavElectionRequestTavElectionIntroduction {
  static readonly type = '[TAV Election] Request TAV Election Introduction';
  constructor(public readonly queryParams: LinkArguments) {}
}

/** Stands with its sender: the state that answers it reads this one. */
export class TavElectionRequestTavElectionReview {
  static readonly type = '[TAV Election] Request TAV Election Review';
}

export interface TavElectionIntroductionStateModel {
  id: unknown;
  introductionForm: DynamicForm | null;
  electionOpenUntil: Date | null;
  electionOpen: boolean | null;
  messages: readonly ServerMessage[] | null;
}

type IntroductionContext = StateContext<TavElectionIntroductionStateModel>;

/** Which election it is, and whether it can still be made. */
@State<TavElectionIntroductionStateModel>({
  name: 'introduction',
  defaults: {
    id: null,
    introductionForm: null,
    electionOpenUntil: null,
    electionOpen: null,
    messages: null,
  },
})
@Injectable()
export class TavElectionIntroductionState {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getElectionId({ id }: TavElectionIntroductionStateModel): unknown {
    return id;
  }

  @Selector()
  static getIntroductionForm({ introductionForm }: TavElectionIntroductionStateModel): DynamicForm | null {
    return introductionForm;
  }

  @Selector()
  static getElectionOpenUntil({ electionOpenUntil }: TavElectionIntroductionStateModel): Date | null {
    return electionOpenUntil;
  }

  @Selector()
  static getMessages({ messages }: TavElectionIntroductionStateModel): readonly ServerMessage[] | null {
    return messages;
  }

  @Selector()
  static canSkipIntroduction({ introductionForm }: TavElectionIntroductionStateModel): boolean {
    return introductionForm === null;
  }

  @Selector()
  static electionOpen({ electionOpen }: TavElectionIntroductionStateModel): boolean | null {
    return electionOpen;
  }

  /** The review of a closed election is its first page, so it is loaded before the wizard opens. */
  @Action(TavElectionRequestTavElectionIntroduction)
  requestTavElectionIntroduction(
    context: IntroductionContext,
    { queryParams }: TavElectionRequestTavElectionIntroduction,
  ): Observable<unknown> {
    return this.webApi
      .post<ElectionIntroductionResponse>(TavElectionEndpoint.CONTROLLER, TavElectionEndpoint.INTRODUCTION, {
        ...queryParams,
      })
      .pipe(
        loadInto(this, context, (answer) => ({
          id: queryParams['id'] ?? null,
          introductionForm: answer.introductionForm ?? null,
          electionOpenUntil: answer.electionOpenUntil ?? null,
          electionOpen: isElectionOpen(answer.electionStatus),
          messages: answer.messages?.entries ?? null,
        })),
        switchMap(() =>
          context.getState().electionOpen ? of(undefined) : context.dispatch(new TavElectionRequestTavElectionReview()),
        ),
        catchError((error) => {
          // A newer election runs on the server in the place of an overtaken one.
          if (error !== requestOvertaken) {
            context.dispatch(new FlowRequestCancellation());
          }
          return throwError(() => error);
        }),
      );
  }
}
