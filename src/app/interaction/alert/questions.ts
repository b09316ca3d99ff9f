import { DestroyRef, inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { AlertQueue, type AlertConfig } from '@app/server/actions/alert.actions';
import { AlertWithdraw } from './alert.actions';

/** Who waits for the answer to which alert. */
@Injectable({ providedIn: 'root' })
export class OpenQuestions {
  private readonly askers = new Map<AlertConfig, (answer?: string) => void>();

  waitFor(question: AlertConfig): Promise<string | undefined> {
    return new Promise((answered) => this.askers.set(question, answered));
  }

  /** Every alert ends here, whatever became of it. */
  end(question: AlertConfig, answer?: string): void {
    this.askers.get(question)?.(answer);
    this.askers.delete(question);
  }
}

export interface Questions {
  /**
   * Completes with the action of the button that was pressed, once the alert is gone. Closed, withdrawn or asked by a page
   * that is gone, it completes without an answer.
   */
  ask(question: AlertConfig): Promise<string | undefined>;
  /** Takes back what has been asked here and is still open. */
  withdraw(): void;
}

/** Asks on behalf of the page, or the part of the app, that injects it. */
export function injectQuestions(): Questions {
  const store = inject(Store);
  const openQuestions = inject(OpenQuestions);
  const destroyRef = inject(DestroyRef);
  const asked = new Set<AlertConfig>();
  const withdraw = () => {
    const open = [...asked];
    asked.clear();
    open.forEach((question) => store.dispatch(new AlertWithdraw(question)));
  };
  destroyRef.onDestroy(withdraw);
  return {
    withdraw,
    ask: async (question) => {
      if (destroyRef.destroyed) {
        return undefined;
      }
      // The same may be asked twice, and each time has an answer of its own.
      const alert = { ...question };
      const answer = openQuestions.waitFor(alert);
      asked.add(alert);
      store.dispatch(new AlertQueue(alert));
      const action = await answer;
      // It may have been withdrawn between the press and the end of the alert.
      return asked.delete(alert) ? action : undefined;
    },
  };
}
