/*
 * Shows a group of documents as one button and finds out which document to open when it is
 * pressed. The group has two levels, confirmations and, within each, documents by language, and
 * each level is asked about only if it leaves a choice. The chosen document then goes through the
 * facade to the store as an action with its id.
 */
import { ChangeDetectionStrategy, Component, inject, Injectable, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { ModalService } from '@app/interaction/modal/modal.service';
import type { TransactionDocumentGroup } from '@app/store/transaction-details/document-groups';
import type { TransactionDocument } from '@app/store/transaction-details/transaction-details.types';
import { TransactionRecordDownloadOpenTransactionRecordDocument } from '@app/store/transaction-record/transaction-record.state';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';

@Injectable({ providedIn: 'root' })
export class TransactionRecordDownloadFacade {
  private readonly store = inject(Store);

  openTransactionRecordDownloadDocument({ id }: TransactionDocument): void {
    // Only the id is handed over; fetching and showing the document is left to the action's
    // handler.
    this.store.dispatch(new TransactionRecordDownloadOpenTransactionRecordDocument(id));
  }
}

/** The documents of one type; the participant is asked only where there is more than one. */
@Component({
  selector: 'tlm-transaction-document',
  imports: [AddSuffixPipe, IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button class="row-item" type="button" (click)="openDocument()">
      <tlm-icon name="assets/icons/documents-icon.svg" />
      <span>{{ 'transactions.label.DocumentType' | addSuffix: documentGroup().name | translate }}</span>
      <tlm-icon name="chevron-forward" />
    </button>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class TransactionDocumentComponent {
  readonly documentGroup = input.required<TransactionDocumentGroup>();

  private readonly facade = inject(TransactionRecordDownloadFacade);
  private readonly modalService = inject(ModalService);

  protected async openDocument(): Promise<void> {
    // The inner call runs first, as the languages depend on the confirmation. With two
    // confirmations, one in a single language and one in two, picking the first opens it right
    // away and picking the second brings up another list.
    const document = await this.chooseLanguage(await this.chooseConfirmation());
    if (document) {
      this.facade.openTransactionRecordDownloadDocument(document);
    }
  }

  private async chooseConfirmation(): Promise<TransactionDocument[] | undefined> {
    const names = this.documentGroup().values;
    // One confirmation is taken without asking; an empty group gives undefined, which ends in
    // nothing being opened.
    if (names.length < 2) {
      return names[0]?.values;
    }
    const chosen = await this.choose(
      'transactions.title.SelectConfirmation',
      names.map(({ name, values }) => ({
        code: name,
        title: name,
        subtitle: values.map(({ language }) => language?.nativeName ?? '').join(' / '),
      })),
    );
    // The name serves as the code of the entry, so names within a group have to differ. A
    // dismissed list yields undefined, which matches no name.
    return names.find(({ name }) => name === chosen)?.values;
  }

  /** Two documents may be in the same language, so each goes by its id. */
  private async chooseLanguage(documents: TransactionDocument[] = []): Promise<TransactionDocument | undefined> {
    // Covers both ends: a single document is returned at once, and for an empty or defaulted list
    // the result is undefined, so a cancelled first list doesn't lead to a second.
    if (documents.length < 2) {
      return documents[0];
    }
    const chosen = await this.choose(
      'transactions.title.SelectLanguage',
      documents.map(({ id, language }) => ({ code: id, title: language?.nativeName ?? '' })),
    );
    return documents.find(({ id }) => id === chosen);
  }

  /**
   * Resolves to the code of the chosen entry, or undefined if the list was closed without one;
   * both callers look the code up in their own data.
   */
  private async choose(
    listTitle: string,
    list: { code: string; title: string; subtitle?: string }[],
  ): Promise<string | undefined> {
    const componentProps = { listTitle, showSelection: false };
    // All lists share one state: the next one would show in this one while it closes.
    const result = await this.modalService.openModalList({ list, untilGone: true, componentProps });
    return result?.selectedItem?.code;
  }
}
