import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Actions, createModelSelector, createSelector, ofActionCompleted, Store } from '@ngxs/store';
import { beginFollowUps } from '@app/server/errors/follow-ups';
import { SymbolicLinksHandleTriggerLinkRequest } from '@app/interaction/symbolic-links/symbolic-links.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { PreferencesSaveFormat, PreferencesSaveLanguage } from '@app/store/preferences/preferences.actions';
import {
  ContactDataFetchContactDetails,
  ContactDataSetContactAddressAsDefault,
  ContactDataStartContactEntry,
} from '@app/store/contact-data/contact-data.actions';
import { ContactDataState } from '@app/store/contact-data/contact-data.state';
import type { ContactDetail } from '@app/store/contact-data/contact-detail';
import {
  JointHolderDetailsState,
  JointHolderFetchJointHolderDetails,
} from '@app/store/joint-holder/joint-holder-details.state';
import { NpiDetailsFetchNpiDetail } from '@app/store/npi-details/npi-details.actions';
import { NpiUserDetailsState } from '@app/store/npi-details/npi-user-details.state';

const getViewState = createModelSelector({
  defaultContacts: ContactDataState.getDefaultContacts,
  userNPIDetails: NpiUserDetailsState.getUserDetails,
  jointHolderDetails: JointHolderDetailsState.getJointHolderDetails,
  jointHolderFullName: JointHolderDetailsState.getJointHolderFullName,
  pageLoading: createSelector(
    [ContactDataState.isLoading, NpiUserDetailsState.isLoading, JointHolderDetailsState.isLoading],
    (...areLoading) => areLoading.includes(true),
  ),
  pageLoadingFailed: createSelector(
    [ContactDataState.getFailed, NpiUserDetailsState.getFailed, JointHolderDetailsState.getFailed],
    (...haveFailed) => haveFailed.includes(true),
  ),
});

/** Who the participant is for the platform. Its first use fetches the data, and from then on the states keep them. */
@Injectable({ providedIn: 'root' })
export class UserDetailsFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);

  constructor() {
    this.fetch();
    // The data name countries in the participant's language and mask days in the participant's format. A choice that was
    // saved counts as failed when some other page's data could not be fetched anew, and holds all the same.
    inject(Actions)
      .pipe(ofActionCompleted(PreferencesSaveLanguage, PreferencesSaveFormat), takeUntilDestroyed())
      .subscribe(() => beginFollowUps(() => this.fetch()));
  }

  getSelectableContacts(category: string): ContactDetail[] {
    return this.store.selectSnapshot(ContactDataState.getSelectableContactsForCategory)(category);
  }

  getEditableContacts(category: string): ContactDetail[] {
    return this.store.selectSnapshot(ContactDataState.getEditableContactsForCategory)(category);
  }

  setDefaultContact(contactDetail: ContactDetail): void {
    this.change(new ContactDataSetContactAddressAsDefault(contactDetail));
  }

  startEditContactGroup(group: string, category: string): void {
    this.change(new ContactDataStartContactEntry(group, category));
  }

  startNPIFlow(): void {
    this.dispatch(
      new SymbolicLinksHandleTriggerLinkRequest({
        type: 'naturalPersonIdentifier',
        id: null,
        source: null,
        exitTo: null,
        args: null,
        startLoading: true,
      }),
    );
  }

  private fetch(): void {
    [
      new ContactDataFetchContactDetails({ isOnboarding: false }),
      new NpiDetailsFetchNpiDetail(),
      new JointHolderFetchJointHolderDetails(),
    ].forEach((fetch) => this.dispatch(fetch));
  }

  private change(action: object): void {
    this.loadingService.dispatch(action).subscribe({ error: () => undefined });
  }

  /** What fails says so itself. */
  private dispatch(action: object): void {
    this.store.dispatch(action).subscribe({ error: () => undefined });
  }
}
