/*
 * Checks that the admin view refuses a change of password and that a user name is built only from
 * both names. The first test runs a real store with a mocked ModalService, the second calls the
 * selector as a plain function.
 */
import { TestBed } from '@angular/core/testing';
import { Actions, ofActionDispatched, provideStore, Store } from '@ngxs/store';
import { BuildConfig } from '@app/base/settings/build-config';
import type { UserStateModel } from '@app/server/session/user.state';
import { SymbolicLinksHandleNotSupportedActionForAdmin } from '@app/interaction/symbolic-links/symbolic-links.actions';
import { ModalService } from '@app/interaction/modal/modal.service';
import { MoreOpenChangePassword } from './more.actions';
import { MoreState } from './more.state';

describe('MoreState', () => {
  // The flag is static and outlives TestBed, so a test that fails halfway would otherwise leave
  // the admin view on for the next one.
  afterEach(() => (BuildConfig.isAdminView = false));

  it('lets nobody change a password who only looks at the app for a participant', () => {
    const openModalPage = vi.fn();
    const refused = vi.fn();
    TestBed.configureTestingModule({
      providers: [provideStore([MoreState]), { provide: ModalService, useValue: { openModalPage } }],
    });
    const store = TestBed.inject(Store);
    // Subscribed before the dispatch, because Actions does not replay what has passed. No state
    // here handles the refusing action, but its dispatch can be seen all the same.
    TestBed.inject(Actions).pipe(ofActionDispatched(SymbolicLinksHandleNotSupportedActionForAdmin)).subscribe(refused);
    BuildConfig.isAdminView = true;
    store.dispatch(new MoreOpenChangePassword());
    expect(refused).toHaveBeenCalledTimes(1);
    expect(openModalPage).not.toHaveBeenCalled();

    BuildConfig.isAdminView = false;
    store.dispatch(new MoreOpenChangePassword());
    // Still one call, the one from the admin view: the second dispatch went to the modal instead.
    expect(refused).toHaveBeenCalledTimes(1);
    expect(openModalPage).toHaveBeenCalledWith({ page: 'ChangePassword', mode: 'card' });
  });

  // One missing name gives null, not half a name.
  it.each([
    ['Anna', 'Keller', 'Anna Keller'],
    ['Anna', null, null],
    [null, 'Keller', null],
  ])('calls a participant with the names %s and %s %s', (firstName, lastName, userName) => {
    const participant = { userId: 'anna', firstName, lastName } as UserStateModel['participant'];
    expect(MoreState.getUserData(participant).userName).toBe(userName);
  });
});
