import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { TaskItem } from '@app/store/tasks/tasks.actions';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

/** Until when a task is to be done, and how much of its time has gone. */
@Component({
  selector: 'tlm-task-timeline',
  imports: [AddSuffixPipe, FormattedPipe, IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (task(); as task) {
      <p class="deadline" [class.urgent]="task.urgent">
        @if (task.urgent) {
          <tlm-icon name="warning-outline" />
        }
        {{ 'taskManager.label.TaskInstruction' | addSuffix: deadline() | translate: { args: [task.endDate] } }}
      </p>
      @if (!task.urgent && task.endDate && !task.completed) {
        <div class="meter" aria-hidden="true"><div [style.inline-size.%]="(progress() ?? 0) * 100"></div></div>
        <p class="span P3">
          <span>{{ task.startDate | formatted }}</span>
          <span>{{ task.endDate | formatted }}</span>
        </p>
      }
    }
  `,
  styles: `
    .deadline {
      display: flex;
      align-items: center;
      gap: 8px;
      margin: 0;
      color: var(--muted);
      font-size: 0.9375rem;
      line-height: 1.375rem;
    }
    .urgent {
      color: var(--danger);
      font-weight: 600;
    }
    tlm-icon {
      --icon-size: 20px;
    }
    .meter {
      overflow: hidden;
      height: 4px;
      margin-block-start: 12px;
      border-radius: 2px;
      background: var(--light);
    }
    .meter > div {
      height: 100%;
      background: var(--accent);
    }
    .span {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      column-gap: 12px;
      margin: 6px 0 0;
    }
  `,
})
export class TaskTimelineComponent {
  readonly task = input<TaskItem | null>();

  protected readonly deadline = computed(() => {
    const task = this.task();
    if (task?.urgent) {
      return 'AsSoonAsPossible';
    }
    return task?.endDate ? 'Deadline' : 'NoDeadline';
  });

  protected readonly progress = computed(() => {
    const { startDate, endDate } = this.task() ?? {};
    if (!startDate || !endDate) {
      return undefined;
    }
    const span = endDate.getTime() - startDate.getTime();
    const elapsed = Date.now() - startDate.getTime();
    return span > 0 && elapsed > 0 ? Math.min(elapsed / span, 1) : 0;
  });
}
