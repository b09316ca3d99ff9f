import { inject, Injectable } from '@angular/core';
import { Action, State } from '@ngxs/store';
import { AcknowledgeAlertShowAcknowledgeAlert } from './acknowledge-alert.actions';
import { AcknowledgeAlertService } from './acknowledge-alert.service';

@State({ name: 'acknowledgeAlert', defaults: {} })
@Injectable()
export class AcknowledgeAlertState {
  private readonly acknowledgeAlertService = inject(AcknowledgeAlertService);

  @Action(AcknowledgeAlertShowAcknowledgeAlert)
  showAcknowledgeAlert(_: unknown, { payload }: AcknowledgeAlertShowAcknowledgeAlert): void {
    void this.acknowledgeAlertService.showAcknowledgeAlert(payload);
  }
}
