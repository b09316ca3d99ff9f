import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { ModalService } from '@app/interaction/modal/modal.service';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { LibraryTaskWidgetComponent } from './library-task-widget.component';
import { LibraryTasksFacade } from './library-tasks.facade';

/** The participant's elections of all years; a tap opens one. */
@Component({
  selector: 'tlm-task-library',
  imports: [
    ButtonComponent,
    ContentTemplateComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    LibraryTaskWidgetComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './task-library.component.html',
  styles: `
    tlm-library-task-widget {
      margin-block-end: 12px;
    }
  `,
})
export class TaskLibraryComponent {
  protected readonly facade = inject(LibraryTasksFacade);
  private readonly modalService = inject(ModalService);

  protected readonly viewState = toSignal(this.facade.libraryTasksViewState$, { requireSync: true });
  protected readonly skeletonRowDefs = [{ class: 'T5', styles: { width: '15%' } }];

  constructor() {
    this.facade.getTasks();
  }

  protected openFilterModal(): void {
    this.facade.resetTaskFilters();
    void this.modalService.openModalPage({
      page: 'Filters',
      mode: 'card',
      componentProps: {
        filterModalTitle: 'library.title.FilterTasks',
        filterTitles: { TYPE: 'library.label.TaskType', STATUS: 'library.label.TaskStatus' },
        filterItemPrefixes: { STATUS: 'library.info.Task_' },
      },
    });
  }
}
