import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { UserState } from '@app/server/session/user.state';

/** The locale in which dates are picked. */
@Injectable({ providedIn: 'root' })
export class DatePickerFacade {
  readonly locale$ = inject(Store).select(UserState.getBrowserSupportedFormattingLocale);
}
