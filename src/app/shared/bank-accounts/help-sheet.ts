import { of } from 'rxjs';
import type { ModalService } from '@app/interaction/modal/modal.service';
import type { InfoListContent } from '../modal/info-list/info-list.component';

/** Explains a field in a sheet over the page. */
export function openHelpSheet(modalService: ModalService, content: InfoListContent): void {
  void modalService.openModalPage({ page: 'InfoList', mode: 'sheet', componentProps: { info$: of(content) } });
}
