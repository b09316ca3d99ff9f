import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { TranslatePipe } from '@ngx-translate/core';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import { SwitchUserFacade } from '@app/store/auth/accounts/switch-user.facade';
import { UserIdMask } from '@app/store/auth/accounts/user-id-mask';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { MaskPipe } from '@app/shared/page/pipes/mask.pipe';

/** The accounts remembered on this device: to log in with, to remove, or to add another. */
@Component({
  selector: 'tlm-switch-user',
  imports: [
    AnimationDirective,
    IconComponent,
    IonItem,
    IonItemOption,
    IonItemOptions,
    IonItemSliding,
    MaskPipe,
    ModalPageComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './switch-user.component.html',
  styleUrl: './switch-user.component.css',
})
export class SwitchUserComponent {
  protected readonly userIdMask = UserIdMask;
  private readonly switchUserFacade = inject(SwitchUserFacade);
  private readonly loadingService = inject(LoadingService);
  private readonly ownPage = inject(OwnModalPage);
  protected readonly viewState = toSignal(this.switchUserFacade.viewState$, { requireSync: true });

  protected setSelectedUser(userId: string): void {
    this.leaveFor(() => this.switchUserFacade.setUserIdAndEnvironment(userId, true));
  }

  protected async onDeleteAccount(userId: string, row: IonItemSliding): Promise<void> {
    await row.close();
    this.switchUserFacade.removeAccount(userId);
  }

  protected onAddNewAccount(): void {
    this.leaveFor(() => this.switchUserFacade.beginAddingNewAccount());
  }

  /** A login that began just before this card came up keeps its account: the session will be that participant's. */
  private leaveFor(changeAccount: () => void): void {
    if (!this.loadingService.isLoading) {
      changeAccount();
    }
    void this.ownPage.close();
  }
}
