import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ListDisplayType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import { ChoiceRowComponent } from '@app/shared/forms/choice/choice-row.component';
import { RadioComponent } from '@app/shared/forms/radio/radio.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';

/** A few choices in view and a search for all others; what was found joins those in view. */
@Component({
  selector: 'tlm-preference-choice',
  imports: [ButtonComponent, ChoiceRowComponent, RadioComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (choice of shownChoices(); track choice.code) {
      <tlm-choice-row [title]="choice.title" [subtitle]="choice.subtitle">
        <tlm-radio
          [name]="name()"
          [value]="choice.code"
          [checked]="choice.code === selectedCode()"
          (tlmChange)="tlmSelect.emit(choice.code)"
        />
      </tlm-choice-row>
    }
    <tlm-button kind="worker" icon="chevron-forward" (tlmClick)="search()">{{ searchLabel() | translate }}</tlm-button>
  `,
})
export class PreferenceChoiceComponent {
  readonly name = input.required<string>();
  readonly choices = input.required<LookupListItem[]>();
  /** The codes of the choices in view. */
  readonly relevantCodes = input.required<string[]>();
  readonly selectedCode = input<string>();
  readonly searchLabel = input.required<string>();
  readonly searchHint = input.required<string>();
  readonly tlmSelect = output<string>();

  private readonly modalService = inject(ModalService);
  private readonly searchedCode = signal<string | null>(null);

  protected readonly shownChoices = computed(() => {
    const codes = new Set([...this.relevantCodes(), this.searchedCode()]);
    return [...codes].flatMap((code) => this.choices().find((choice) => choice.code === code) ?? []);
  });

  protected async search(): Promise<void> {
    const list = this.choices();
    const result = await this.modalService.openModalList({
      list,
      selectedItem: list.find(({ code }) => code === this.selectedCode()),
      componentProps: { displayType: ListDisplayType.SEARCH, searchHint: this.searchHint() },
    });
    if (result?.selectedItem) {
      this.searchedCode.set(result.selectedItem.code);
      this.tlmSelect.emit(result.selectedItem.code);
    }
  }
}
