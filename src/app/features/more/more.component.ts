/*
 * Puts the menu page together from the facade's view state and a set of item groups, and sends on
 * what the user presses. Rows and survey requests go to the facade, and the action buttons to a
 * modal page. Logging out takes one of two ways, depending on the build.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { AppVersion, BuildConfig } from '@app/base/settings/build-config';
import { ModalService } from '@app/interaction/modal/modal.service';
import { LogoutService } from '@app/store/auth/logout.service';
import { MORE_ITEM_GROUPS } from '@app/store/more/more-items';
import { MoreFacade } from '@app/store/more/more.facade';
import { MoreActionItemId } from '@app/store/more/more.state';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { ButtonListComponent } from '@app/shared/page/button-list/button-list.component';
import { UserSurveyWidgetComponent } from '@app/shared/page/cards/user-survey-widget.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { ItemGroupComponent } from './item-group.component';
import { LegalSectionComponent } from './legal-section.component';
import { UserSectionComponent } from './user-section.component';

/** The menu of everything that has no tab of its own. */
@Component({
  selector: 'tlm-more',
  imports: [
    ButtonComponent,
    ButtonListComponent,
    ContentTemplateComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    ItemGroupComponent,
    LegalSectionComponent,
    TranslatePipe,
    UserSectionComponent,
    UserSurveyWidgetComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header><tlm-header-template pageTitle="global.title.More" /></ion-header>
    <ion-content [forceOverscroll]="false">
      @let view = viewState();
      <tlm-content-template [viewState]="{}" pageTitle="global.title.More">
        <section>
          @if (view.actionItems.length) {
            <h2 class="group-title">{{ 'mainNavigation.title.Actions' | translate }}</h2>
            <tlm-button-list
              iconSlot="start"
              [items]="view.actionItems"
              (tlmClick)="doAction(view.actionItems[$event].id)"
            />
          }
          @for (group of itemGroups; track group.title) {
            <tlm-item-group [group]="group" (tlmItemClick)="moreFacade.actionOnItem($event)" />
          }
          <tlm-user-survey-widget (tlmRequestFeedback)="moreFacade.handleSurveyRequest()" />
        </section>
        <section>
          <tlm-user-section [userData]="view.userData" />
          <tlm-button kind="manager" (tlmClick)="logOut()">{{ 'global.button.LogoutButton' | translate }}</tlm-button>
        </section>
        <tlm-legal-section [appVersion]="appVersion" [showAppFilingNumber]="view.showAppFilingNumber" />
      </tlm-content-template>
    </ion-content>
  `,
  styles: `
    .group-title:first-child {
      margin-block-start: 0;
    }
    tlm-user-survey-widget {
      margin-block: 32px;
    }
  `,
})
export class MoreComponent {
  private readonly modalService = inject(ModalService);
  private readonly logoutService = inject(LogoutService);

  protected readonly appVersion = AppVersion.version;
  /**
   * Not private, because the template calls it directly for the rows and the survey.
   */
  protected readonly moreFacade = inject(MoreFacade);
  /**
   * The groups come from an injection token and not from the view state, so they are changed where
   * the token is provided. The template tracks them by title, which must therefore be unique.
   */
  protected readonly itemGroups = inject(MORE_ITEM_GROUPS);
  /**
   * The facade's stream has to emit on subscription, or toSignal throws. The template relies on
   * this when it reads view.actionItems.length without a check for a missing view.
   */
  protected readonly viewState = toSignal(this.moreFacade.viewState$, { requireSync: true });

  /**
   * The button list emits an index, which the template turns into an id through view.actionItems:
   * index 0 gives the id of the first item. An id without a branch here does nothing, so a new
   * action item needs one of its own.
   */
  protected doAction(id: MoreActionItemId): void {
    if (id === MoreActionItemId.GENERATE_PLAN_STATEMENT) {
      // Nothing here depends on when the modal has opened, hence the void.
      void this.modalService.openModalPage({ page: 'GeneratePlanStatement', mode: 'card' });
    }
  }

  protected logOut(): void {
    // The build setting decides, not anything about the user: an admin build leaves through the
    // facade, any other through the logout service. This page itself asks for no confirmation in
    // either case.
    if (BuildConfig.isAdminView) {
      this.moreFacade.handleAdminLogout();
    } else {
      this.logoutService.logoutWithOutConfirmation();
    }
  }
}
