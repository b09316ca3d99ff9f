import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { tableOf } from '@app/base/types';
import { AgreementAction, type AgreementEntry } from '@app/store/agreements/agreement';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

const icons: Record<string, string> = tableOf({
  [AgreementAction.ACCEPTED]: 'assets/icons/accepted-document.svg',
  [AgreementAction.REJECTED]: 'assets/icons/declined-document.svg',
  DECLINED: 'assets/icons/declined-document.svg',
  [AgreementAction.DEFERRED]: 'assets/icons/deferred-document.svg',
});

/** One agreement of the list. */
@Component({
  selector: 'tlm-agreement-widget',
  imports: [AddSuffixPipe, FormattedPipe, IconComponent, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (agreement(); as agreement) {
      <tlm-widget-card buttonArea="full" [detail]="false" (tlmClick)="tlmClick.emit(agreement)">
        <div header class="line" [class.new]="isNew()">
          <span class="status P2">
            @if (icon(); as icon) {
              <tlm-icon [name]="icon" />
            }
            {{ 'library.info' | addSuffix: agreement.action : '.' | translate
            }}{{ agreement.acceptedDate ? ', ' + (agreement.acceptedDate | formatted) : '' }}
          </span>
          <span class="P3">{{
            'library.text.Version' | translate: { args: [agreement.version, agreement.revision] }
          }}</span>
        </div>
        <h2 class="T5">{{ agreement.name }}</h2>
        <span class="label B3">{{
          (isNew() ? 'library.button.ReadAndAccept' : 'library.button.Read') | translate
        }}</span>
      </tlm-widget-card>
    }
  `,
  styles: `
    :host {
      display: block;
      --card-header-padding: 14px 20px 4px;
    }
    .line {
      align-items: center;
      column-gap: 12px;
    }
    .status {
      display: inline-flex;
      align-items: center;
      gap: 6px;
    }
    .new .status {
      color: var(--warning);
    }
    tlm-icon {
      --icon-size: 18px;
    }
    h2 {
      display: -webkit-box;
      overflow: hidden;
      margin: 0 0 8px;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: var(--title-lines, 2);
      overflow-wrap: break-word;
    }
    .label {
      color: var(--accent);
    }
  `,
})
export class AgreementWidgetComponent {
  readonly agreement = input<AgreementEntry | null>();
  readonly tlmClick = output<AgreementEntry>();

  protected readonly isNew = computed(() => this.agreement()?.action !== AgreementAction.ACCEPTED);
  protected readonly icon = computed(() => icons[this.agreement()?.action ?? '']);
}
