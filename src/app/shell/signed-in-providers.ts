import { inject, makeEnvironmentProviders, provideEnvironmentInitializer } from '@angular/core';
import { provideStates } from '@ngxs/store';
import { PageMessages } from '@app/server/errors/page-messages';
import { DowntimeService } from '@app/store/downtime/downtime.service';
import { TutorialService } from '@app/store/tutorials/tutorial.service';
import { FormMemory } from '@app/shared/forms/binding/form-memory';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { signedInStates } from '../signed-in-states';

/** What joins the app before a session begins, as one bundle: its states, and what watches over its pages. */
export const signedInProviders = makeEnvironmentProviders([
  provideStates(signedInStates),
  provideEnvironmentInitializer(() => {
    inject(PageMessages).follow();
    inject(TutorialService).initialize();
    inject(DowntimeService).setup();
    StoreFormDirective.memory = inject(FormMemory);
  }),
]);
