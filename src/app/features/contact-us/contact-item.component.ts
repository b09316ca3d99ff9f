import { ChangeDetectionStrategy, Component, inject, Injectable, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { loadPhoneNumberRules } from '@app/base/phone';
import { UserState } from '@app/server/session/user.state';
import { SymbolicLinkType } from '@app/interaction/symbolic-links/symbolic-links.actions';
import { SymbolicLinkService } from '@app/interaction/symbolic-links/symbolic-link.service';
import { ToastService } from '@app/interaction/toast/toast.service';
import { RoundButtonComponent } from '@app/shared/page/button/round-button.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';

/** Tells in which country the participant dials. */
@Injectable({ providedIn: 'root' })
export class ContactItemFacade {
  private readonly store = inject(Store);

  getLocationCountryCode(): string | null {
    return this.store.selectSnapshot(UserState.getParticipant)?.locationCountry?.code ?? null;
  }
}

/** One contact, with buttons to write and to call. */
@Component({
  selector: 'tlm-contact-item',
  imports: [InnerHTMLDirective, RoundButtonComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './contact-item.component.html',
  styleUrl: './contact-item.component.css',
})
export class ContactItemComponent {
  readonly title = input.required<string>();
  readonly phone = input<string | null>();
  readonly email = input<string | null>();

  private readonly contactItemFacade = inject(ContactItemFacade);
  private readonly symbolicLinkService = inject(SymbolicLinkService);
  private readonly toastService = inject(ToastService);

  protected openEmail(email: string): void {
    this.symbolicLinkService.handleLinkRequest(`mailto:${email}`, SymbolicLinkType.EMAIL);
  }

  /** A number that no phone would dial is there to be pasted. */
  protected async openDialer(phone: string): Promise<void> {
    const { toE164PhoneNumber } = await loadPhoneNumberRules();
    const number = toE164PhoneNumber(phone, this.contactItemFacade.getLocationCountryCode());
    if (number) {
      this.symbolicLinkService.handleLinkRequest(`tel:${number}`, SymbolicLinkType.PHONE);
      return;
    }
    await navigator.clipboard.writeText(phone);
    await this.toastService.presentToast({
      header: 'discover.title.ErroneousContactNumber',
      message: 'discover.text.ErroneousContactNumber',
      position: 'top',
      icon: 'information-circle',
      iconCategory: 'info',
      dismissible: true,
      timeout: 10_000,
    });
  }
}
