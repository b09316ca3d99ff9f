import { inject, Injectable } from '@angular/core';
import { ModalService } from '@app/interaction/modal/modal.service';

/** Opens the developer console, at most one at a time. */
@Injectable({ providedIn: 'root' })
export class ConsoleService {
  private readonly modalService = inject(ModalService);
  private consoleModal: Promise<HTMLIonModalElement> | null = null;

  /** Completes when the console starts to close. */
  async openConsole(): Promise<void> {
    if (this.consoleModal) {
      return;
    }
    try {
      this.consoleModal = this.modalService.openModalPage({ page: 'Console', mode: 'fullscreen' });
      await (await this.consoleModal).onWillDismiss();
    } finally {
      this.consoleModal = null;
    }
  }

  async dismissConsole(): Promise<void> {
    const consoleModal = await this.consoleModal;
    if (consoleModal) {
      await this.modalService.dismissPage(consoleModal.id);
    }
  }
}
