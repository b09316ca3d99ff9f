/*
 * Lists the open tasks first and then, under a heading that appears only when there are some, the
 * completed ones. State comes from the facade as one signal, and clicks in both lists go back to
 * the same facade method. Tasks are tracked by id, so a widget survives when its task is replaced
 * by a newer object with the same id.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { TaskWidgetComponent } from './task-widget.component';
import { TasksFacade } from './tasks.facade';

/** The tab of the tasks: what is still to be done, then what is done. */
@Component({
  selector: 'tlm-tasks',
  imports: [
    ContentTemplateComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    TaskWidgetComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header><tlm-header-template pageTitle="taskManager.title.YourTasks" /></ion-header>
    <ion-content>
      @let view = viewState();
      <tlm-content-template pageTitle="taskManager.title.YourTasks" [viewState]="view" [skeletonSections]="3">
        @for (task of view.newTasks; track task.id) {
          <tlm-task-widget [task]="task" (tlmClick)="facade.doTaskAction($event)" />
        }
        @if (view.completedTasks?.length) {
          <h2 class="section-title">{{ 'taskManager.label.CompletedTasks' | translate }}</h2>
          @for (task of view.completedTasks; track task.id) {
            <tlm-task-widget [task]="task" (tlmClick)="facade.doTaskAction($event)" />
          }
        }
        <div no-data-loaded>
          <h2 class="T4">{{ 'taskManager.title.NoTaskTitle' | translate }}</h2>
          <p class="P1">{{ 'taskManager.text.NoTaskDescription' | translate }}</p>
        </div>
      </tlm-content-template>
    </ion-content>
  `,
  styles: `
    tlm-task-widget {
      margin-block-end: 12px;
    }
  `,
})
export class TasksComponent {
  /**
   * The first injection creates the facade, and its constructor starts the fetch. The template
   * calls it too, so it can't be private.
   */
  protected readonly facade = inject(TasksFacade);
  /**
   * A store selection emits its current value on subscription, which requireSync demands;
   * otherwise toSignal throws. In return the template never meets an undefined view.
   */
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
}
