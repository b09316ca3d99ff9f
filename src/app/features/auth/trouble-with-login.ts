import { inject, Injectable } from '@angular/core';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { TriedEverythingOption } from '@app/store/auth/login/tried-everything-options';

/** The list of ways out for a participant who cannot give the second factor. */
@Injectable({ providedIn: 'root' })
export class TroubleWithLogin {
  private readonly authFacade = inject(AuthFacade);
  private readonly modalService = inject(ModalService);

  /** Completes with what was chosen, also where the page still has to act on it. */
  async help(list: readonly LookupListItem[]): Promise<string | undefined> {
    const componentProps = { listTitle: 'login.title.Help', text: 'login.text.TroubleWithLogin' };
    const code = (await this.modalService.openModalList({ list, componentProps }))?.selectedItem?.code;
    if (code === TriedEverythingOption.CONTACT_US) {
      void this.modalService.openModalPage({ page: 'StaticContactUs', mode: 'fullscreen' });
    } else if (code === TriedEverythingOption.RESET_ACCOUNT) {
      void this.authFacade.authNext(AuthStep.RESET_ACCOUNT);
    }
    return code;
  }
}
