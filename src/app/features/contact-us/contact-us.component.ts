import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { LoadingFailedComponent } from '@app/shared/page/templates/loading-failed.component';
import { ContactItemComponent } from './contact-item.component';
import { ContactUsFacade } from './contact-us.facade';

/** Whom the participant can call or write to. */
@Component({
  selector: 'tlm-contact-us',
  imports: [ContactItemComponent, LoadingFailedComponent, ModalPageComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './contact-us.component.html',
  styleUrl: './contact-us.component.css',
})
export class ContactUsComponent {
  protected readonly viewState = toSignal(inject(ContactUsFacade).viewState$, { requireSync: true });
}
