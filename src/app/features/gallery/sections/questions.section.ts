import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Store } from '@ngxs/store';
import { AlertQueue, getLastActionedAlert } from '@app/server/actions/alert.actions';
import { ButtonComponent } from '@app/shared/page/button/button.component';

const questions = ['Sell the shares?', 'Keep the cash?'];

/** Several parts of the app ask at the same time, and each waits for its own answer. */
@Component({
  selector: 'tlm-questions-section',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-button (tlmClick)="ask()">Ask two questions</tlm-button>
    @for (answer of answers(); track $index) {
      <p class="P2">{{ answer }}</p>
    }
  `,
})
export class QuestionsSection {
  private readonly store = inject(Store);

  protected readonly answers = signal<string[]>([]);

  constructor() {
    const lastAlert$ = this.store.select(getLastActionedAlert).pipe(takeUntilDestroyed());
    for (const question of questions) {
      lastAlert$.subscribe(({ isShowing, action, alert }) => {
        if (!isShowing && alert?.id === question) {
          this.answers.update((answers) => [...answers, `${question} ${action}`]);
        }
      });
    }
  }

  protected ask(): void {
    this.answers.set([]);
    for (const question of questions) {
      const actions = ['Yes', 'No'].map((text) => ({ text, action: text }));
      this.store.dispatch(new AlertQueue({ id: question, header: question, actions }));
    }
  }
}
