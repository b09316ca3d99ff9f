/*
 * Offers a button for each sample task and starts the one that is tapped. `start()` works in a
 * fixed order: it asks the server for a session, points the web API at the services, then marks
 * the user as logged in and requests the task. The request takes the way of a symbolic link, so
 * this section needs no knowledge of the wizard's pages.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngxs/store';
import { TriggerSource } from '@app/base/enums';
import { EnvironmentSelector } from '@app/base/settings/build-config';
import { AuthUpdateAuthStatus } from '@app/server/actions/auth.actions';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { SymbolicLinksHandleTriggerLinkRequest } from '@app/interaction/symbolic-links/symbolic-links.actions';
import { ButtonComponent } from '@app/shared/page/button/button.component';

/** The wizards that the stand-in server describes, each from its first page on. */
@Component({
  selector: 'tlm-server-tasks-section',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (task of tasks; track $index) {
      <tlm-button kind="manager" (tlmClick)="start(task.type, task.source)">{{ task.title }}</tlm-button>
    }
  `,
})
export class ServerTasksSection {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);

  /**
   * The type is what the link request carries, the title is only the button's text. Only the last
   * task names a source; for the others it is undefined, and the default of `start()` applies.
   */
  protected readonly tasks: { title: string; type: string; source?: TriggerSource }[] = [
    { title: 'One step to read', type: 'planRules' },
    { title: 'One step, on the website only', type: 'formerElection' },
    { title: 'Two steps', type: 'introductionForm' },
    { title: 'Two steps and a question', type: 'planWithdrawal' },
    { title: 'Three steps, the first passed over', type: 'taxResidence' },
    { title: 'Four steps', type: 'dividendElection' },
    { title: 'The survey', type: 'satisfactionSurvey' },
    { title: 'A form that the onboarding needs', type: 'flexForms', source: TriggerSource.ONBOARDING },
  ];

  protected async start(type: string, source: TriggerSource = TriggerSource.TASK_MANAGER): Promise<void> {
    // Nobody has logged in here, but these pages are for participants.
    await fetch('/control/session', { method: 'POST' });
    // Set before the dispatch, so that requests which follow from it find the new address. The
    // parts are joined without a separator, so the base has to bring its own slash: `/` becomes
    // `/services/`.
    this.webApi.baseUrl = `${EnvironmentSelector.baseUrl}services/`;
    // The login status stands first in the array, ahead of the link request that relies on it.
    this.store.dispatch([
      new AuthUpdateAuthStatus(true),
      new SymbolicLinksHandleTriggerLinkRequest({ type, id: null, source, exitTo: null, args: {} }),
    ]);
  }
}
