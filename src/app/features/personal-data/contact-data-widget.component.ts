import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { ContactDetail, DefaultContact } from '@app/store/contact-data/contact-detail';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';

/** A card of contacts and addresses, with what can be done about each of them or about all. */
@Component({
  selector: 'tlm-contact-data-widget',
  imports: [ButtonComponent, InnerHTMLDirective, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-widget-card buttonArea="none">
      <ul>
        @for (detail of contactDetails(); track $index) {
          <li>
            <div class="texts">
              <h3 class="P2">{{ detail.label | translate }}</h3>
              @if (detail.displayValue; as value) {
                <div class="P1" [tlmInnerHTML]="value"></div>
              }
            </div>
            @if (actionOf(detail); as action) {
              <tlm-button kind="worker" size="small" (tlmClick)="tlmEditContactDetail.emit(detail)">{{
                action.label | translate
              }}</tlm-button>
            }
          </li>
        } @empty {
          <li class="P1">{{ 'personalData.label.NoContactData' | translate }}</li>
        }
      </ul>
      @if (canEditGroup()) {
        <div footer class="actions">
          <tlm-button kind="worker" size="small" (tlmClick)="tlmEditGroup.emit()">{{
            (contactDetails()?.length ? 'personalData.button.EditContactGroup' : 'personalData.button.AddContactGroup')
              | translate
          }}</tlm-button>
          @if (canDeleteGroup()) {
            <tlm-button kind="worker" size="small" (tlmClick)="tlmDeleteGroup.emit()">{{
              'personalData.button.Delete' | translate
            }}</tlm-button>
          }
        </div>
      }
    </tlm-widget-card>
  `,
  styleUrl: './details-card.css',
})
export class ContactDataWidgetComponent {
  readonly contactDetails = input<readonly (ContactDetail | DefaultContact)[] | null>();
  /** Shows the buttons for all of them. */
  readonly canEditGroup = input(false);
  readonly canDeleteGroup = input(false);
  readonly tlmEditContactDetail = output<ContactDetail | DefaultContact>();
  readonly tlmEditGroup = output();
  readonly tlmDeleteGroup = output();

  protected actionOf(detail: ContactDetail | DefaultContact): DefaultContact['action'] {
    return 'action' in detail ? detail.action : null;
  }
}
