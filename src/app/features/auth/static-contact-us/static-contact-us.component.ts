import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { SymbolicLinkType } from '@app/interaction/symbolic-links/symbolic-links.actions';
import { SymbolicLinkService } from '@app/interaction/symbolic-links/symbolic-link.service';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';

/** Whom a participant who can't log in may call. */
@Component({
  selector: 'tlm-static-contact-us',
  imports: [IconComponent, ModalPageComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page title="login.title.ContactUsModal">
      <p class="V2">{{ 'login.text.ContactUsModal' | translate }}</p>
      <ul>
        @for (contact of contacts(); track contact.location) {
          <li>
            <button type="button" class="row-item" (click)="openDialer(contact.number)">
              <span>
                <span class="T5">{{ contact.location | translate }}</span>
                <bdi class="P2">{{ contact.number }}</bdi>
              </span>
              <tlm-icon name="call-outline" />
            </button>
          </li>
        }
      </ul>
    </tlm-modal-page>
  `,
  styleUrl: './static-contact-us.component.css',
})
export class StaticContactUsComponent {
  private readonly symbolicLinkService = inject(SymbolicLinkService);

  protected readonly contacts = toSignal(inject(AuthFacade).callCenterContacts$);

  protected openDialer(number: string): void {
    this.symbolicLinkService.handleLinkRequest(`tel:${number}`, SymbolicLinkType.PHONE);
  }
}
