import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Globalization, ToLongDateString } from '@app/base/formatting';
import { From } from '@app/base/sequences';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import type { LibraryTask } from '@app/store/tasks/library-task';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { LibraryTasksFacade } from './library-tasks.facade';

/** One election of the library, with its earlier submissions and who made it. */
@Component({
  selector: 'tlm-library-task-widget',
  imports: [AddSuffixPipe, FormattedPipe, IconComponent, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (task(); as task) {
      <tlm-widget-card buttonArea="full" [detail]="false" (tlmClick)="tlmClick.emit(task)">
        <div header class="line P2">
          <span>{{ task.category }}</span>
          <span>{{ task.recordDate | formatted }}</span>
        </div>
        <h3 class="T5">{{ task.title && (task.title | translate) }}</h3>
        <div class="state">
          <span class="P2" [class]="task.status?.toLowerCase()">{{
            'library.info.Task' | addSuffix: task.status | translate
          }}</span>
          @if (task.history?.length) {
            <button type="button" [attr.aria-label]="'library.title.TaskHistory' | translate" (click)="openHistory()">
              <tlm-icon name="assets/icons/history-icon.svg" />
            </button>
          }
          @if (task.infoMessage) {
            <button type="button" [attr.aria-label]="'global.title.WhatIsThis' | translate" (click)="explain()">
              <tlm-icon name="information-circle-outline" />
            </button>
          }
        </div>
      </tlm-widget-card>
    }
  `,
  styles: `
    :host {
      display: block;
      --card-header-padding: 14px 20px 2px;
    }
    h3 {
      display: -webkit-box;
      overflow: hidden;
      margin: 0 0 6px;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: var(--title-lines, 2);
      overflow-wrap: break-word;
    }
    .state {
      display: flex;
      align-items: center;
      gap: 16px;
      min-height: 24px;
    }
    .state > span {
      flex: 1;
    }
    .open,
    .pending {
      color: var(--warning);
    }
    .error {
      color: var(--danger);
    }
    button {
      position: relative;
      display: grid;
      place-items: center;
      padding: 0;
      border: 0;
      background: none;
      color: var(--accent);
      cursor: pointer;
    }
    button::after {
      content: '';
      position: absolute;
      inset: -11px -7px;
    }
    tlm-icon {
      --icon-size: 22px;
    }
  `,
})
export class LibraryTaskWidgetComponent {
  readonly task = input<LibraryTask | null>();
  readonly tlmClick = output<LibraryTask>();

  private readonly facade = inject(LibraryTasksFacade);
  private readonly modalService = inject(ModalService);
  private readonly translateService = inject(TranslateService);

  protected explain(): void {
    this.facade.sendAlertAction({
      id: 'tlm-task-alert-id',
      headerNlsKey: 'global.title.WhatIsThis',
      message: this.task()?.infoMessage,
      actions: [{ textKey: 'global.button.GotIt', action: 'cancel' }],
    });
  }

  /** Offers the earlier submissions, newest first, and opens the one that is picked. */
  protected async openHistory(): Promise<void> {
    const list = From(this.task()?.history ?? [])
      .OrderByDescending(({ recordDate }) => recordDate?.getTime() ?? 0)
      .map((submission, index): LookupListItem => ({
        code: String(index),
        title: this.titleOf(submission),
        data: submission,
      }));
    const result = await this.modalService.openModalList({
      list,
      componentProps: { listTitle: 'library.title.TaskHistory', showSelection: false },
    });
    if (result?.selectedItem) {
      this.facade.openTask(result.selectedItem.data as LibraryTask);
    }
  }

  private titleOf({ recordDate }: LibraryTask): string {
    return this.translateService.instant('library.text.SubmittedOn', {
      args: [recordDate && ToLongDateString(recordDate, Globalization.formattingLocale)],
    });
  }
}
