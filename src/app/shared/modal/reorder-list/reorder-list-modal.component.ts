import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { ReorderEndCustomEvent } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonReorder } from '@ionic/angular/ion-reorder';
import { IonReorderGroup } from '@ionic/angular/ion-reorder-group';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import { type ReorderListEntry } from '@app/interaction/reorder-list/reorder-list.actions';
import { ReorderListFacade } from '@app/interaction/reorder-list/reorder-list.facade';
import { BannerContainerComponent } from '../../forms/validation/banner-container.component';
import { AnimationDirective } from '../../page/animations/animation.directive';
import { ButtonComponent } from '../../page/button/button.component';
import { LoadableDirective } from '../../page/button/loadable.directive';
import { IconComponent } from '../../page/icon/icon.component';
import { MessageComponent } from '../../page/messages/message.component';
import { VisibilityChangeDirective } from '../../page/view/visibility-change.directive';

/** Lets the participant choose entries of a list and put them in order; Done stores the result with the list's owner. */
@Component({
  selector: 'tlm-reorder-list-modal',
  imports: [
    AnimationDirective,
    BannerContainerComponent,
    ButtonComponent,
    IconComponent,
    IonContent,
    IonFooter,
    IonHeader,
    IonReorder,
    IonReorderGroup,
    IonToolbar,
    LoadableDirective,
    MessageComponent,
    TranslatePipe,
    VisibilityChangeDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './reorder-list-modal.component.html',
  styleUrl: './reorder-list-modal.component.css',
})
export class ReorderListModalComponent {
  readonly title = input('');
  readonly emptyActiveListMessage = input('');

  private readonly facade = inject(ReorderListFacade);
  private readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly activeList = computed(() => this.viewState().activeList ?? []);
  protected readonly inactiveList = computed(() => this.viewState().inactiveList ?? []);

  private readonly ownPage = inject(OwnModalPage);

  /** The order on screen comes from the state alone: the list puts its rows back. */
  protected onReorderActiveItems({ detail }: ReorderEndCustomEvent): void {
    detail.complete(false);
    this.facade.moveItemInActiveList(detail.from, detail.to);
  }

  protected onAddItem(entry: ReorderListEntry): void {
    this.facade.moveItemToActiveList(entry);
  }

  protected onRemoveItem(entry: ReorderListEntry): void {
    this.facade.moveItemToInactiveList(entry);
  }

  protected async onDoneClick(): Promise<void> {
    try {
      await this.facade.applyReorderListResults('done');
    } catch {
      // The owner of the list has reported the failure; the page keeps the order for another try.
      return;
    }
    await this.onDismiss();
  }

  protected onDismiss(): Promise<void> {
    return this.ownPage.close();
  }
}
