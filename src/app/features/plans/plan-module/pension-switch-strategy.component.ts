/*
 * Presents the disclaimers and the election details handed in by the opener as two lists, followed
 * by a fixed message. Both records go through sortedEntries, so their order depends on the keys
 * and not on how the record was built.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { OrdinalComparer } from '@app/base/sequences';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { MessageComponent } from '@app/shared/page/messages/message.component';

/** What the participant needs to know before switching the strategy of a pension plan. */
@Component({
  selector: 'tlm-pension-switch-strategy',
  imports: [AmountComponent, InnerHTMLDirective, MessageComponent, ModalPageComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page [title]="title()">
      @for (entry of disclaimer(); track entry[0]) {
        <div class="V2" [tlmInnerHTML]="entry[1]"></div>
      }
      @if (election().length) {
        <div class="election">
          @for (entry of election(); track entry[0]) {
            <p class="line P1">
              <span>{{ entry[0] }}</span>
              <b [tlmAmount]="entry[1]"></b>
            </p>
          }
        </div>
      }
      <tlm-message text="planDetails.text.PensionPlansElection" />
    </tlm-modal-page>
  `,
  styles: `
    .V2 {
      margin-block-end: 12px;
    }
    .election {
      padding-block: 4px 16px;
    }
    b {
      font-weight: 600;
    }
  `,
})
export class PensionSwitchStrategyComponent {
  /** A text of the server, not a translation key. */
  readonly title = input<string | null>();
  /**
   * The keys only set the order and identify the entries; what is shown is the value, rendered as
   * HTML.
   */
  readonly disclaimerDetails = input<Record<string, string> | null>();
  /**
   * Here the key is shown too, as the label beside its amount.
   */
  readonly electionDetails = input<Record<string, unknown> | null>();

  protected readonly disclaimer = computed(() => sortedEntries(this.disclaimerDetails()));
  /**
   * An empty list removes the whole block, including its padding.
   */
  protected readonly election = computed(() => sortedEntries(this.electionDetails()));
}

/**
 * Generic in the value, so that texts and amounts of unknown type share one sort. Null and
 * undefined give an empty list.
 */
function sortedEntries<T>(record: Record<string, T> | null | undefined): [string, T][] {
  // The sort works on the new array from Object.entries, so the input record keeps its own order.
  return Object.entries(record ?? {}).sort(([one], [other]) => OrdinalComparer(one, other));
}
