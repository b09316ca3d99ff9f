/*
 * Keeps the tutorials of each page together with their completion status, and mirrors the
 * completed ids in secure storage as one text. Loading merges the stored ids into the targets, and
 * completing marks tutorials in the state before writing. Both go through the same helper, which
 * only ever adds a completion, so neither can undo the other.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { tap, type Observable } from 'rxjs';
import { SecureStorageFacade } from '@app/device/secure-storage/secure-storage.facade';
import { StorageKey } from '@app/device/secure-storage/storage-key';
import { tutorialTargets, TutorialStatus, type TutorialItem, type TutorialTarget } from './tutorial-targets';
import { TutorialsCompleteSingleTutorial, TutorialsLoadTutorialStatuses } from './tutorials.actions';

export interface TutorialsStateModel {
  targets: TutorialTarget[];
}

type TutorialsContext = StateContext<TutorialsStateModel>;

/** Which tutorials this device has seen, by whomever. */
@State<TutorialsStateModel>({ name: 'tutorials', defaults: { targets: tutorialTargets } })
@Injectable()
export class TutorialsState {
  private readonly secureStorage = inject(SecureStorageFacade);

  @Selector()
  static getTutorialTargets(state: TutorialsStateModel): TutorialTarget[] {
    return state.targets;
  }

  @Action(TutorialsLoadTutorialStatuses)
  loadTutorialStatuses(context: TutorialsContext): Observable<unknown> {
    return this.secureStorage.read(StorageKey.COMPLETE_TUTORIALS).pipe(tap((ids) => this.takeStored(context, ids)));
  }

  @Action(TutorialsCompleteSingleTutorial)
  completeTutorial(
    context: TutorialsContext,
    { targetUrl, tutorialIDs }: TutorialsCompleteSingleTutorial,
  ): Observable<unknown> {
    const { targets } = context.getState();
    // Texts are compared by value, regular expressions by identity. That works because copying a
    // target keeps its url object.
    const target = targets.find(({ url }) => url === targetUrl);
    // Null or missing ids mark the whole page, whereas an empty list marks nothing. Without a
    // matching target nothing is marked either.
    complete(context, (tutorial, { url }) => url === target?.url && (tutorialIDs?.includes(tutorial.id) ?? true));
    // Takes in the text handed to the callback before building the new one, so ids that the state
    // had not yet learned of are not lost by the write.
    return this.secureStorage.write(StorageKey.COMPLETE_TUTORIALS, (missed) => {
      this.takeStored(context, missed);
      return completeIds(context.getState().targets).join(',');
    });
  }

  /**
   * Null, for nothing stored, gives no ids. Unknown ids match no tutorial and are ignored.
   */
  private takeStored(context: TutorialsContext, stored: string | null): void {
    const ids = stored?.split(',').map((id) => id.trim()) ?? [];
    complete(context, ({ id }) => ids.includes(id));
  }
}

export function completeIds(targets: TutorialTarget[]): string[] {
  return targets
    .flatMap(({ tutorials }) => tutorials)
    .filter(({ completionStatus }) => completionStatus === TutorialStatus.COMPLETE)
    .map(({ id }) => id);
}

/**
 * Leaves a tutorial that already has a status as it is, and copies what it changes instead of
 * altering the objects held in the state.
 */
function complete(
  context: TutorialsContext,
  isMeant: (tutorial: TutorialItem, target: TutorialTarget) => boolean,
): void {
  const targets = context.getState().targets.map((target) => ({
    ...target,
    tutorials: target.tutorials.map((tutorial) =>
      !tutorial.completionStatus && isMeant(tutorial, target)
        ? { ...tutorial, completionStatus: TutorialStatus.COMPLETE }
        : tutorial,
    ),
  }));
  context.patchState({ targets });
}
