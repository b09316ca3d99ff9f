/*
 * Draws one task as a card: category, title, timeline, a read-only form as the description, and a
 * button. The task comes in through an input and goes back out through an output when the button
 * is clicked, so the parent decides what the click does. The button is drawn only if the task
 * carries an action. Its name is the task's id as text, the same string the tasks facade uses as
 * loading target.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { DynamicForm } from '@app/interaction/server-form';
import type { TaskItem } from '@app/store/tasks/tasks.actions';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';
import { TaskTimelineComponent } from './task-timeline.component';

/** One task: what it is about, until when, and the button that leads to it. */
@Component({
  selector: 'tlm-task-widget',
  imports: [
    ButtonComponent,
    DynamicFormComponent,
    IconComponent,
    LoadableDirective,
    TaskTimelineComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (task(); as task) {
      <article [class.urgent]="task.urgent" [class.completed]="task.completed">
        @if (task.category) {
          <p class="category" [class]="'plan' + (task.planIndex || 1)">{{ task.category | translate }}</p>
        }
        <div class="heading">
          <h2 class="T4">{{ task.title }}</h2>
          @if (task.completed) {
            <tlm-icon name="checkmark-circle-outline" />
          }
        </div>
        <tlm-task-timeline [task]="task" />
        @if (description(); as form) {
          <tlm-dynamic-form [form]="form" [readonly]="true" />
        }
        @if (task.action?.action) {
          <tlm-button
            tlmLoadable
            size="small"
            [kind]="task.completed ? 'manager' : 'boss'"
            [name]="task.id + ''"
            (tlmClick)="tlmClick.emit(task)"
            >{{ task.action?.title || 'tasks.button.Continue' | translate }}</tlm-button
          >
        }
      </article>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    article {
      padding: 16px 20px;
      border-radius: var(--r-card);
      background: var(--card);
      box-shadow: var(--shadow-card);
    }
    .urgent {
      box-shadow:
        inset 0 0 0 1px var(--danger),
        var(--shadow-card);
    }
    .completed {
      background: none;
      box-shadow: inset 0 0 0 1px var(--light);
    }
    .category {
      overflow: hidden;
      margin: 0 0 2px;
      color: var(--plan);
      font-size: 0.875rem;
      line-height: 1.25rem;
      font-weight: 600;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    .heading {
      display: flex;
      justify-content: space-between;
      gap: 12px;
      margin-block-end: 4px;
    }
    .heading > tlm-icon {
      color: var(--success);
    }
    h2 {
      display: -webkit-box;
      overflow: hidden;
      min-width: 0;
      margin: 0;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: var(--title-lines, 2);
      overflow-wrap: break-word;
    }
    tlm-dynamic-form {
      margin-block-start: 12px;
    }
    tlm-button {
      margin-block: 12px 0;
    }
  `,
})
export class TaskWidgetComponent {
  /**
   * Null or undefined leaves the host element empty. A planIndex of 3 gives the category the class
   * plan3; a missing one or 0 falls back to plan1. A task that is both urgent and completed gets
   * both classes, and the later .completed rule then wins the box-shadow, so the danger outline
   * gives way to the light one.
   */
  readonly task = input<TaskItem | null>();
  /**
   * Emits the same object that the input holds. It is never null, because the button sits inside
   * the block that requires a task.
   */
  readonly tlmClick = output<TaskItem>();

  /**
   * The cast tells the compiler the type and checks nothing at run time. Without a task or a form
   * the value is falsy, and the template leaves the form out.
   */
  protected readonly description = computed(() => this.task()?.descriptionForm as DynamicForm | undefined);
}
