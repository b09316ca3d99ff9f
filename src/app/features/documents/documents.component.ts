import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { ModalService } from '@app/interaction/modal/modal.service';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { DocumentListComponent } from './document-list.component';
import { DocumentsFacade } from './documents.facade';

/** The documents of one plan; without a plan, all that the participant has. */
@Component({
  selector: 'tlm-documents',
  imports: [
    ButtonComponent,
    ContentTemplateComponent,
    DocumentListComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './documents.component.html',
  styleUrl: './documents.component.css',
})
export class DocumentsComponent {
  private readonly facade = inject(DocumentsFacade);
  private readonly modalService = inject(ModalService);

  private readonly libraryView = toSignal(this.facade.libraryDocumentsViewState$, { requireSync: true });
  private readonly planView = toSignal(this.facade.planDocumentsViewState$, { requireSync: true });

  private isFetched = false;
  protected readonly planId = signal<string | undefined>(undefined);
  protected readonly viewState = computed(() => (this.planId() === undefined ? this.libraryView() : this.planView()));
  protected readonly pageTitle = computed(() =>
    this.planId() === undefined ? 'library.title.Documents' : 'planDetails.title.PlanDocuments',
  );
  protected readonly skeletonRowDefs = [{ class: 'T5', styles: { width: '15%' } }];

  constructor() {
    inject(ActivatedRoute)
      .params.pipe(takeUntilDestroyed())
      .subscribe(({ id }) => this.showDocuments(id));
  }

  protected openFilterModal(): void {
    this.facade.resetDocumentFilters(this.planId());
    void this.modalService.openModalPage({
      page: 'Filters',
      mode: 'card',
      componentProps: {
        filterModalTitle: 'documents.title.FilterDocuments',
        filterTitles: { TYPE: 'documents.title.DocumentType' },
      },
    });
  }

  protected openDocument(url: string): void {
    this.facade.openDocument(url);
  }

  protected openDocumentLibrary(): void {
    this.facade.openDocumentLibrary();
  }

  private showDocuments(planId?: string): void {
    if (!this.isFetched || planId !== this.planId()) {
      this.isFetched = true;
      this.planId.set(planId);
      this.facade.getDocuments(planId);
    }
  }
}
