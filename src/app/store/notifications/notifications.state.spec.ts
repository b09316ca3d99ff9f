/*
 * Checks how notifications become read, how the read ids are stored and how the groups are
 * ordered. The storage is a mock that records what would be written. The selectors are called as
 * plain functions with the messages as arguments, so no LoginMessagesState is needed.
 */
import { TestBed } from '@angular/core/testing';
import { Store } from '@ngxs/store';
import { of } from 'rxjs';
import { provideStore } from '@ngxs/store';
import { SecureStorageFacade } from '@app/device/secure-storage/secure-storage.facade';
import { LoginMessageSeverity, type LoginMessage } from '../auth/login-messages/login-message';
import { fullIdOf, groupNotifications } from './notification';
import {
  NotificationsLoadNotificationStatuses,
  NotificationsSelectNotification,
  NotificationsSetSelectedNotificationAsRead,
} from './notifications.actions';
import { NotificationsState } from './notifications.state';

/**
 * With 'PROD' as environment, message(1, 0) gets the full id 'PROD#1.0' and message(2) gets
 * 'PROD#2': revision 0 counts as a revision, a missing one leaves the suffix out.
 */
const message = (id: number, revision?: number): LoginMessage => ({
  id,
  revision,
  severity: LoginMessageSeverity.WARNING,
});

describe('the notifications', () => {
  const storage = { read: vi.fn(), write: vi.fn() };
  let store: Store;
  let stored: string[];
  /** What the device held when an earlier read failed. */
  let missed: string | null;

  beforeEach(() => {
    stored = [];
    missed = null;
    // The state hands over a function and not a text. The mock calls it at once with what an
    // earlier read missed and records the result.
    storage.write.mockReset().mockImplementation((_key: string, text: (missed: string | null) => string) => {
      stored.push(text(missed));
      return of(undefined);
    });
    // The blank after the comma is deliberate: untrimmed, the second id would not match 'PROD#2'
    // and message 2 would count as new.
    storage.read.mockReset().mockReturnValue(of('PROD#1.0, PROD#2'));
    TestBed.configureTestingModule({
      providers: [{ provide: SecureStorageFacade, useValue: storage }, provideStore([NotificationsState])],
    });
    store = TestBed.inject(Store);
  });

  // The order matters, since the second action marks whatever the first has selected.
  const open = (opened: LoginMessage) =>
    store.dispatch([
      new NotificationsSelectNotification({ ...opened, fullId: fullIdOf(opened, 'PROD') }),
      new NotificationsSetSelectedNotificationAsRead(),
    ]);
  const unreadCount = (...messages: LoginMessage[]) =>
    NotificationsState.getUnreadNotificationCount(
      NotificationsState.getAllMessages(messages, 'PROD'),
      store.selectSnapshot(NotificationsState.getReadMessageIds),
    );

  it('count as new until they were read in their present revision', () => {
    store.dispatch(new NotificationsLoadNotificationStatuses());
    expect(unreadCount(message(1, 0), message(2))).toBe(0);
    // Only message 2 is read. Revision 1 of message 1 is not the stored 'PROD#1.0', message 3 is
    // unknown, and the empty message has no id to be remembered by.
    expect(unreadCount(message(1, 1), message(2), message(3), {})).toBe(3);
  });

  it('are kept once each when they are read', () => {
    store.dispatch(new NotificationsLoadNotificationStatuses());
    open(message(2));
    open({});
    open(message(3));
    open(message(3));
    // Four openings lead to one write: message 2 was read before, the empty one has no full id,
    // and the second opening of message 3 finds it in the list.
    expect(stored).toEqual(['PROD#1.0,PROD#2,PROD#3']);
  });

  it('lose nothing that the device could not tell at the start', () => {
    // Nothing is loaded in this test, so the state starts empty and learns of 'PROD#1' only
    // through the write.
    missed = 'PROD#1';
    open(message(3));
    expect(stored).toEqual(['PROD#1,PROD#3']);
    expect(unreadCount(message(1), message(3))).toBe(0);
  });

  it('stand in two groups, the latest first and undated ones before them', () => {
    const dated = (id: number, validFrom?: Date) => ({ id, validFrom });
    const [first, third] = [new Date(2025, 2, 1), new Date(2025, 2, 3)];
    const groups = groupNotifications(
      [dated(1, first), dated(2, third), dated(3), dated(4, third)],
      ({ id }) => id === 4,
    );
    // Message 3 has no date and leads, then 3 March comes before 1 March. Message 4 is the only
    // read one.
    expect(groups.map(({ category, items }) => [category, items.map(({ id }) => id)])).toEqual([
      ['unread', [3, 2, 1]],
      ['read', [4]],
    ]);
  });
});
