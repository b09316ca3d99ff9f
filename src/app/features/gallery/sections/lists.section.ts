import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Actions, ofActionSuccessful, Store } from '@ngxs/store';
import { offerFilters } from '@app/interaction/filters/build-filters';
import { FiltersApplyFilterResults, FiltersInitializeFilters } from '@app/interaction/filters/filters.actions';
import { FilterSource } from '@app/interaction/filters/filters.types';
import type { LookupListItem, ModalListOptions } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import {
  ReorderListApplyReorderListResults,
  ReorderListInitialize,
} from '@app/interaction/reorder-list/reorder-list.actions';
import { ButtonComponent } from '@app/shared/page/button/button.component';

const letters = Array.from('ABCDEFGHIJKLMNOPQRSTUVWXYZ');
const countryNames = new Intl.DisplayNames('en', { type: 'region', fallback: 'none' });
const codes = letters.flatMap((first) => letters.map((second) => first + second));
const countries = [...new Set(codes.flatMap((code) => countryNames.of(code) ?? []))].map((title) => ({
  code: title,
  title,
}));
const places: LookupListItem[] = [
  ...countries,
  { code: '', title: 'Cities', type: 'divider' },
  { code: 'zurich', title: 'Zürich', subtitle: 'Switzerland' },
  { code: 'old', title: 'Plan (old)' },
];
const accounts: LookupListItem[] = [
  { code: 'a', title: 'Salary account', subtitle: 'CH•• •••• 4821 • CHF' },
  { code: 'b', title: 'Savings account', subtitle: 'CH•• •••• 7703 • CHF', message: 'Not verified yet' },
  { code: 'c', title: 'Dollar account', subtitle: 'Not available for this order', disabled: true },
  { code: 'new', title: 'Add a cash account', type: 'action', iconName: 'add-circle' },
];
const documents = [
  { id: 1, type: 'Statement', status: 'NEW', year: 2025 },
  { id: 2, type: 'Statement', status: 'READ', year: 2024 },
  { id: 3, type: 'Tax report', status: 'READ', year: 2024 },
  { id: 4, type: 'Tax report', status: 'READ', year: 2023 },
];

/** The shared pages that hand a choice back, with an owner of the lists that takes the results. */
@Component({
  selector: 'tlm-lists-section',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <p class="P2" role="status">{{ result() }}</p>
    <tlm-button (tlmClick)="pick({ list: places, componentProps: { displayType: 'search', searchHint: 'Search' } })"
      >Search a place</tlm-button
    >
    <tlm-button
      (tlmClick)="pick({ list: accounts, selectedItem: accounts[0], componentProps: { listTitle: 'Cash account' } })"
      >Pick an account</tlm-button
    >
    <tlm-button (tlmClick)="filter()">Filter documents</tlm-button>
    <tlm-button (tlmClick)="reorder()">Choose share prices</tlm-button>
  `,
})
export class ListsSection {
  protected readonly places = places;
  protected readonly accounts = accounts;
  protected readonly result = signal('Nothing yet');

  private readonly modalService = inject(ModalService);
  private readonly store = inject(Store);
  private filters = offerFilters(documents, 'TYPE', 'STATUS', 'YEAR').filters;
  private prices = {
    activeList: ['Norvane registered share', 'Norvane ADR', 'Norvane bond'].map((title) => ({ code: title, title })),
    inactiveList: ['Talvor share', 'Alder fund'].map((title) => ({ code: title, title })),
    source: 'GALLERY',
  } as ReorderListApplyReorderListResults['payload'];

  constructor() {
    const actions = inject(Actions).pipe(takeUntilDestroyed());
    actions.pipe(ofActionSuccessful(FiltersApplyFilterResults)).subscribe(({ payload }) => {
      this.filters = payload.filters;
      this.result.set(`Documents ${payload.filteredItems.map(({ id }) => id).join(', ')}`);
    });
    actions.pipe(ofActionSuccessful(ReorderListApplyReorderListResults)).subscribe(({ payload }) => {
      this.prices = payload;
      this.result.set((payload.activeList ?? []).map(({ title }) => title).join(', '));
    });
  }

  protected async pick(options: ModalListOptions): Promise<void> {
    const result = await this.modalService.openModalList(options);
    this.result.set(result?.selectedItem ? `Picked ${result.selectedItem.title}` : 'Picked nothing');
  }

  protected filter(): void {
    this.store.dispatch(
      new FiltersInitializeFilters({ items: documents, filters: this.filters, source: FilterSource.LIBRARY_DOCUMENTS }),
    );
    void this.modalService.openModalPage({
      page: 'Filters',
      mode: 'card',
      componentProps: { filterModalTitle: 'Filter documents' },
    });
  }

  protected reorder(): void {
    this.store.dispatch(new ReorderListInitialize(this.prices));
    void this.modalService.openModalPage({
      page: 'ReorderList',
      mode: 'fullscreen',
      componentProps: { title: 'Share prices', emptyActiveListMessage: 'Choose at least one share price.' },
    });
  }
}
