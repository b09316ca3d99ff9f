import { inject, Injectable } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationStart, Router } from '@angular/router';
import { Store } from '@ngxs/store';
import { combineLatest, filter, type Observable, of, switchMap, take, timer } from 'rxjs';
import { nextPaint } from '@app/base/helpers';
import type { ServerMessage } from '@app/base/types';
import { ExceptionClearAll, ExceptionsSendFieldMessages, ExceptionsSendNonFieldMessages } from './exception.actions';
import { ExceptionState } from './exception.state';
import { MessagesOnScreen } from './messages-on-screen';
import { leavePage } from './page-on-screen';
import { tellMessages, toldMessages } from './send-messages';

/** Time in which a page takes up what it has been told. */
const settlingTime = 100;

/** What the server says to a page ends with that page. Where the page has no place for it, an alert tells it. */
@Injectable({ providedIn: 'root' })
export class PageMessages {
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly messagesOnScreen = inject(MessagesOnScreen);

  follow(): void {
    this.endWithTheirPage();
    combineLatest([
      this.store.select(ExceptionState.getFieldExceptions),
      this.store.select(ExceptionState.getNonFieldExceptions),
    ])
      .pipe(switchMap(() => this.untilShown()))
      .subscribe(() => this.tellWhatNobodyShows());
  }

  private untilShown(): Observable<unknown> {
    // A page that can't be opened leaves its message to the one before.
    const opened = this.router.currentNavigation() ? this.router.events.pipe(filter(isOver), take(1)) : of(null);
    return opened.pipe(
      switchMap(() => timer(settlingTime)),
      // A slow phone may not have drawn it by then.
      switchMap(nextPaint),
    );
  }

  private endWithTheirPage(): void {
    let former = this.getLists();
    let stay = (): void => undefined;
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart) {
        former = this.getLists();
        stay = leavePage();
      } else if (event instanceof NavigationEnd) {
        // What has come since is about the new page.
        if (this.getLists().every((list, index) => list === former[index])) {
          this.store.dispatch(new ExceptionClearAll());
        }
      } else if (isOver(event)) {
        stay();
      }
    });
  }

  private tellWhatNobodyShows(): void {
    const [field, nonField] = this.getLists();
    const unseen = [...nonField, ...field].filter(
      (message) => !toldMessages.has(message) && message.text && !this.messagesOnScreen.has(message),
    );
    [...nonField, ...field].forEach((message) => toldMessages.add(message));
    if (unseen.length) {
      const isSeen = (message: ServerMessage): boolean => !unseen.includes(message);
      this.store.dispatch([
        new ExceptionsSendFieldMessages(field.filter(isSeen)),
        new ExceptionsSendNonFieldMessages(nonField.filter(isSeen)),
      ]);
      tellMessages(this.store, unseen);
    }
  }

  private getLists(): readonly ServerMessage[][] {
    const { field, nonField } = this.store.selectSnapshot(ExceptionState.getState);
    return [field, nonField];
  }
}

function isOver(event: unknown): boolean {
  return event instanceof NavigationEnd || event instanceof NavigationCancel || event instanceof NavigationError;
}
