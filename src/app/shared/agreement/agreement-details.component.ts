import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AgreementAction, type AgreementActionEvent, type AgreementEntry } from '@app/store/agreements/agreement';
import { ButtonComponent } from '../page/button/button.component';
import { LoadableDirective } from '../page/button/loadable.directive';
import { WidgetCardComponent } from '../page/cards/widget-card.component';
import { IconComponent } from '../page/icon/icon.component';

/** An agreement to read and to accept, decline or put off, as far as it allows. */
@Component({
  selector: 'tlm-agreement-details',
  imports: [ButtonComponent, IconComponent, LoadableDirective, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './agreement-details.component.html',
  styleUrl: './agreement-details.component.css',
})
export class AgreementDetailsComponent {
  readonly agreement = input.required<AgreementEntry>();
  readonly tlmActionOnAgreement = output<AgreementActionEvent>();
  /** Comes with the address of the document. */
  readonly tlmRead = output<string>();

  protected readonly actions = AgreementAction;
  /** An answer counts once the server has it. */
  protected readonly answer = computed(() => (this.agreement().isLoading ? undefined : this.agreement().action));

  protected nameOf(action: AgreementAction): string {
    return `library-${this.agreement().id}-${action}`;
  }

  protected press(action: AgreementAction): void {
    const source = action === AgreementAction.DEFERRED ? undefined : this.nameOf(action);
    this.tlmActionOnAgreement.emit({ id: this.agreement().id, action, source });
  }
}
