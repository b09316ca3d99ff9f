import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { createModelSelector, Store } from '@ngxs/store';
import { injectQuestions } from '@app/interaction/alert/questions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import {
  ContactDataDeleteContactGroup,
  ContactDataStartContactEntry,
} from '@app/store/contact-data/contact-data.actions';
import { ContactDataState } from '@app/store/contact-data/contact-data.state';
import { ContactGroupEditStatus, type ContactDetailGroup } from '@app/store/contact-data/contact-detail';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { ContactDataWidgetComponent } from './contact-data-widget.component';
import { UserDetailsFacade } from './user-details.facade';

const DELETE_CONTACT_CONFIRMATION = 'delete-contact-confirmation';

const getViewState = createModelSelector({
  contactDetailGroups: ContactDataState.getContactDetailGroups,
  pageLoading: ContactDataState.isLoading,
  pageLoadingFailed: ContactDataState.getFailed,
});

@Injectable({ providedIn: 'root' })
export class ContactDetailsFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);

  constructor() {
    // The browser's own buttons may lead here past the page whose first use fetches the data.
    inject(UserDetailsFacade);
  }

  startEditContactGroup(group: string): void {
    this.loadingService.dispatch(new ContactDataStartContactEntry(group)).subscribe({ error: () => undefined });
  }

  deleteContactGroup(group: string): void {
    this.loadingService.dispatch(new ContactDataDeleteContactGroup(group)).subscribe({ error: () => undefined });
  }
}

/** Every contact group of the participant, to be changed, filled in or deleted. */
@Component({
  selector: 'tlm-contact-details',
  imports: [
    BannerContainerComponent,
    ContactDataWidgetComponent,
    ContentTemplateComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header><tlm-header-template pageTitle="personalData.title.ContactDetails" [canGoBack]="true" /></ion-header>
    <ion-content>
      @let view = viewState();
      <tlm-content-template
        pageTitle="personalData.title.ContactDetails"
        [viewState]="view"
        [skeletonRowDefs]="skeletonRows"
        [skeletonSections]="3"
      >
        <tlm-banner-container />
        @for (group of view.contactDetailGroups; track group.contactGroup) {
          <h2 class="section-title">{{ groupName(group.contactGroup) | translate }}</h2>
          @if (!isEditable(group)) {
            <p class="note P2">{{ 'personalData.text.ReadonlyContact' | translate }}</p>
          }
          <tlm-contact-data-widget
            [contactDetails]="group.contactDetails"
            [canEditGroup]="isEditable(group)"
            [canDeleteGroup]="group.canDelete"
            (tlmEditGroup)="facade.startEditContactGroup(group.contactGroup)"
            (tlmDeleteGroup)="askBeforeDeleting(group.contactGroup)"
          />
        } @empty {
          <tlm-contact-data-widget />
        }
      </tlm-content-template>
    </ion-content>
  `,
  styles: `
    tlm-banner-container + .section-title {
      margin-block-start: 0;
    }
    .note {
      margin-block: 0 12px;
    }
  `,
})
export class ContactDetailsComponent {
  private readonly translateService = inject(TranslateService);
  private readonly questions = injectQuestions();

  protected readonly facade = inject(ContactDetailsFacade);
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly skeletonRows = [{ class: 'subtitle L2', styles: { width: '50%' } }];

  protected groupName(group: string): string {
    return `personalData.label.ContactGroup_${group}`;
  }

  protected isEditable({ groupEditStatus }: ContactDetailGroup): boolean {
    return groupEditStatus !== ContactGroupEditStatus.NONE;
  }

  protected async askBeforeDeleting(group: string): Promise<void> {
    const name = this.translateService.instant(this.groupName(group)) as string;
    const answer = await this.questions.ask({
      id: 'delete-contact-alert',
      headerNlsKey: 'personalData.title.DeleteContact',
      message: this.translateService.instant('personalData.warning.ConfirmDelete', { args: [name] }) as string,
      actions: [
        {
          textKey: 'personalData.button.Delete',
          action: DELETE_CONTACT_CONFIRMATION,
          cssClass: 'destructive',
        },
        { textKey: 'global.button.Cancel', action: 'cancel' },
      ],
    });
    if (answer === DELETE_CONTACT_CONFIRMATION) {
      this.facade.deleteContactGroup(group);
    }
  }
}
