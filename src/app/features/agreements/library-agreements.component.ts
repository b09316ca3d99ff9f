/*
 * Shows a page of agreements in two lists, the pending ones above the accepted ones, both read
 * from a single view state in the store. The constructor asks for the data, and the facade's
 * selector brings the lists, the loading state and the failure to the template through one signal.
 * A click on a pending agreement stores it as the selected one and then opens a modal page, while
 * a click on an accepted one opens the document at its url.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { ModalService } from '@app/interaction/modal/modal.service';
import type { AgreementEntry } from '@app/store/agreements/agreement';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { AgreementWidgetComponent } from './agreement-widget.component';
import { LibraryAgreementsFacade } from './library-agreements.facade';

/** What waits for an answer, then what was accepted. */
@Component({
  selector: 'tlm-library-agreements',
  imports: [
    AgreementWidgetComponent,
    ContentTemplateComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header><tlm-header-template pageTitle="library.title.Agreements" [canGoBack]="true" /></ion-header>
    <ion-content>
      @let view = viewState();
      <tlm-content-template pageTitle="library.title.Agreements" [viewState]="view" [skeletonSections]="4">
        @for (agreement of view.pendingAgreements; track agreement.id) {
          <tlm-agreement-widget [agreement]="agreement" (tlmClick)="answer($event)" />
        }
        @for (agreement of view.acceptedAgreements; track agreement.id) {
          <tlm-agreement-widget [agreement]="agreement" (tlmClick)="facade.openAgreement($event.url)" />
        }
        <p class="note P3">{{ 'library.text.OldDocumentVersion' | translate }}</p>
        <p no-data-loaded class="P1">{{ 'library.text.EmptyAgreements' | translate }}</p>
      </tlm-content-template>
    </ion-content>
  `,
  styles: `
    tlm-agreement-widget {
      margin-block-end: 12px;
    }
    .note {
      margin: 16px 4px;
      color: var(--muted);
    }
  `,
})
export class LibraryAgreementsComponent {
  protected readonly facade = inject(LibraryAgreementsFacade);
  private readonly modalService = inject(ModalService);

  /**
   * A store selection emits its current value on subscription, and requireSync depends on that:
   * the signal has a value from the first render, so the template needs no check for undefined.
   * The initialiser reads the facade, so it has to stay below that field.
   */
  protected readonly viewState = toSignal(this.facade.viewStateLibrary$, { requireSync: true });

  constructor() {
    this.facade.fetchLibraryAgreements();
  }

  protected answer(agreement: AgreementEntry): void {
    // The modal gets no agreement as an argument, so the selection is dispatched before the page
    // is opened.
    this.facade.selectAgreement(agreement);
    void this.modalService.openModalPage({ page: 'Agreement', mode: 'card' });
  }
}
