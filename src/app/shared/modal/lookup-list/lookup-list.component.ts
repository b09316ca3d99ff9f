import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, input, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { debounceTime, Subject } from 'rxjs';
import { Latinise } from '@app/base/text';
import { CountryLookupFacade } from '@app/interaction/lookup-list/country-lookup.facade';
import { ListDisplayType, ListItemType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { LookupListFacade } from '@app/interaction/lookup-list/lookup-list.facade';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import { shieldFromLateTaps } from '@app/interaction/taps/tap-shield';
import { InputComponent } from '../../forms/input/input.component';
import { ButtonComponent } from '../../page/button/button.component';
import { InnerHTMLDirective } from '../../page/html/inner-html.directive';
import { IconComponent } from '../../page/icon/icon.component';
import { DialogNameDirective } from '../dialog-name.directive';
import { ModalPageComponent } from '../modal-page.component';
import { LookupListItemComponent } from './lookup-list-item.component';

const SEARCH_DELAY = 350;
/** Time to see the tick on the picked entry. */
const CLOSE_DELAY = 350;

/** The page on which the participant picks one entry of a list. */
@Component({
  selector: 'tlm-lookup-list',
  imports: [
    ButtonComponent,
    IconComponent,
    InnerHTMLDirective,
    InputComponent,
    DialogNameDirective,
    IonContent,
    IonHeader,
    IonToolbar,
    LookupListItemComponent,
    ModalPageComponent,
    NgTemplateOutlet,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './lookup-list.component.html',
  styleUrl: './lookup-list.component.css',
})
export class LookupListComponent {
  readonly displayType = input<ListDisplayType>(ListDisplayType.SEARCH);
  readonly listTitle = input('');
  readonly searchHint = input('');
  /** Marks the current entry; without it the entries are plain buttons. */
  readonly showSelection = input(true);
  readonly footNote = input<string | null>();
  readonly text = input<string | null>();

  protected readonly viewState = toSignal(inject(LookupListFacade).viewState$, { requireSync: true });
  protected readonly hasSearch = computed(() => this.displayType() === ListDisplayType.SEARCH);
  protected readonly form = new FormGroup({ searchInput: new FormControl('') });

  private readonly listFacade = inject(LookupListFacade);
  private readonly countryFacade = inject(CountryLookupFacade);
  private readonly ownPage = inject(OwnModalPage);
  private readonly destroyRef = inject(DestroyRef);
  private readonly content = viewChild(IonContent);
  private readonly searched = new Subject<string>();
  private closing?: ReturnType<typeof setTimeout>;

  constructor() {
    this.searched.pipe(debounceTime(SEARCH_DELAY), takeUntilDestroyed()).subscribe((text) => this.search(text));
    this.destroyRef.onDestroy(() => clearTimeout(this.closing));
  }

  protected enterSearch(text: unknown): void {
    this.searched.next(String(text ?? ''));
  }

  /** A further pick before the page has closed takes the place of the first. */
  protected onSelect(item: LookupListItem): void {
    if (item.type === ListItemType.DIVIDER || item.disabled) {
      return;
    }
    if (item.type !== ListItemType.ACTION) {
      this.countryFacade.sendSelectedItem(item);
      this.listFacade.selectListItem(item);
    }
    clearTimeout(this.closing);
    this.closing = setTimeout(() => void this.onDismiss({ selectedItem: item }), CLOSE_DELAY);
  }

  protected onAddMoreItems(): void {
    this.listFacade.addMoreListItems();
  }

  protected async onDismiss(result?: { selectedItem: LookupListItem }): Promise<void> {
    this.leave();
    await this.ownPage.close(result);
  }

  protected leave(): void {
    clearTimeout(this.closing);
    this.listFacade.clearListFilter();
  }

  /** A finger on its way down still aims at the rows that were there. */
  private search(text: string): void {
    shieldFromLateTaps();
    this.listFacade.filterListItems(Latinise(text.trim()));
    void this.content()?.scrollToTop();
  }
}
