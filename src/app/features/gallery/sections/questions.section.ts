import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { injectQuestions } from '@app/interaction/alert/questions';
import { ButtonComponent } from '@app/shared/page/button/button.component';

const actions = ['Yes', 'No'].map((text) => ({ text, action: text }));

/** Several parts of the app ask at the same time, some of them the same, and each waits for its own answer. */
@Component({
  selector: 'tlm-questions-section',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-button (tlmClick)="ask()">Ask three questions</tlm-button>
    @for (answer of answers(); track $index) {
      <p class="P2">{{ answer }}</p>
    }
  `,
})
export class QuestionsSection {
  private readonly questions = injectQuestions();

  protected readonly answers = signal<string[]>([]);

  protected ask(): void {
    this.answers.set([]);
    ['Sell the shares?', 'Keep the cash?', 'Keep the cash?'].forEach(async (header, index) => {
      const answer = await this.questions.ask({ id: header, header, actions });
      this.answers.update((answers) => [...answers, `${index + 1}. ${header} ${answer ?? 'No answer'}`]);
    });
  }
}
