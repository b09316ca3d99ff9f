import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { firstValueFrom } from 'rxjs';
import { TriggerSource } from '@app/base/enums';
import { AppVersion, EnvironmentSelector } from '@app/base/settings/build-config';
import { LogService, type LogMessage } from '@app/server/logging/log.service';
import { WebApi } from '@app/server/web-api/web-api';
import { SecureStorageService } from '@app/device/secure-storage/secure-storage.service';
import { StorageKey } from '@app/device/secure-storage/storage-key';
import { ListItemType } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { SymbolicLinkService } from '@app/interaction/symbolic-links/symbolic-link.service';
import { ToastService } from '@app/interaction/toast/toast.service';
import { LogoutService } from '@app/store/auth/logout.service';
import { completeIds } from '@app/store/tutorials/tutorials.state';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { RoundButtonComponent } from '@app/shared/page/button/round-button.component';
import { ConsoleFacade } from './console.facade';
import { ConsoleService } from './console.service';
import { mockExceptionList, mockExceptionOf } from './mock-exceptions';

const longestCopyShown = 100;

/** Shows what the app is doing and lets a developer provoke what rarely happens. */
@Component({
  selector: 'tlm-console-modal',
  imports: [ButtonComponent, IonContent, IonHeader, IonToolbar, RoundButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './console-modal.component.html',
  styleUrl: './console-modal.component.css',
})
export class ConsoleModalComponent {
  private readonly consoleFacade = inject(ConsoleFacade);
  private readonly secureStorageService = inject(SecureStorageService);
  private readonly modalService = inject(ModalService);
  private readonly navigationService = inject(NavigationService);
  private readonly symbolicLinkService = inject(SymbolicLinkService);
  private readonly toastService = inject(ToastService);
  private readonly logoutService = inject(LogoutService);

  protected readonly consoleService = inject(ConsoleService);
  protected readonly viewState = toSignal(this.consoleFacade.viewState$, { requireSync: true });
  protected readonly title = `RodaduZaredi ${AppVersion.version} (${AppVersion.build})`;
  protected readonly deviceLanguage = navigator.language;
  protected readonly environment = EnvironmentSelector.name;
  protected readonly logs = inject(LogService).GetMessages();
  protected readonly hasMockException = signal(!!WebApi.mockException);
  protected readonly hasMockResponses = signal(WebApi.mockResponse);

  protected async chooseMockException(): Promise<void> {
    const result = await this.modalService.openModalList({
      list: mockExceptionList,
      componentProps: { listTitle: 'Exceptions' },
    });
    WebApi.mockException = mockExceptionOf(result?.selectedItem?.code);
    this.hasMockException.set(!!WebApi.mockException);
  }

  protected async clearSecureStorage(): Promise<void> {
    await this.tellFailure('Failed to clear secure storage:', 'information-circle', () =>
      this.secureStorageService.clearKeys(),
    );
  }

  protected async clearAcceptedPrivacyPolicies(): Promise<void> {
    await this.tellFailure('Failed to clear accepted privacy policies:', undefined, () =>
      this.secureStorageService.removeKey(StorageKey.ACCEPTED_PRIVACY_POLICIES),
    );
  }

  protected throwClientException(): void {
    const missing = undefined as unknown as { call: () => void };
    missing.call();
  }

  protected toggleMockResponses(): void {
    WebApi.mockResponse = !WebApi.mockResponse;
    this.hasMockResponses.set(WebApi.mockResponse);
  }

  protected simulateUserLocation(): void {
    this.consoleFacade.setMockUserLocation('CN');
  }

  protected async manageTutorials(): Promise<void> {
    const ids = completeIds(await firstValueFrom(this.consoleFacade.tutorialTargets$));
    await this.manageStored('Dismissed tutorials', ids, StorageKey.COMPLETE_TUTORIALS);
  }

  protected async manageNotifications(): Promise<void> {
    const ids = this.consoleFacade.getReadNotificationIds();
    await this.manageStored('Viewed notifications', ids, StorageKey.READ_NOTIFICATIONS);
  }

  protected async openTestPage(): Promise<void> {
    if (await this.navigationService.navigateForward('test')) {
      await this.consoleService.dismissConsole();
    }
  }

  protected async triggerFatcaFlow(): Promise<void> {
    await this.symbolicLinkService.handleTriggerRequest({
      type: 'crsFatcaTaxForm',
      id: null,
      source: TriggerSource.ONBOARDING,
      exitTo: null,
      args: null,
    });
  }

  protected forceLogout(): void {
    this.logoutService.logoutWithOutConfirmation();
  }

  protected async copy({ message }: LogMessage): Promise<void> {
    try {
      await navigator.clipboard.writeText(message);
    } catch {
      return;
    }
    const isLong = message.length > longestCopyShown;
    await this.showToast(
      'Copied to clipboard:',
      message.slice(0, longestCopyShown) + (isLong ? '...' : ''),
      'information-circle',
    );
  }

  private async manageStored(listTitle: string, ids: string[], storageKey: string): Promise<void> {
    const stored = ids.join(', ');
    const result = await this.modalService.openModalList({
      list: [
        stored
          ? { code: 'stored', title: stored, type: ListItemType.DIVIDER }
          : { code: 'stored', title: '(none)', disabled: true },
        {
          code: 'reset',
          title: 'Reset all and restart',
          type: ListItemType.ACTION,
          iconName: 'refresh',
          disabled: !stored,
        },
      ],
      componentProps: { listTitle, showSelection: false },
    });
    if (result?.selectedItem?.code === 'reset') {
      await this.secureStorageService.removeKey(storageKey);
      this.logoutService.logoutWithOutConfirmation();
    }
  }

  private async tellFailure(header: string, icon: string | undefined, work: () => Promise<void>): Promise<void> {
    try {
      await work();
    } catch (failure) {
      await this.showToast(header, (failure as Error)?.message ?? String(failure), icon);
    }
  }

  private async showToast(header: string, message: string, icon?: string): Promise<void> {
    await this.toastService.presentToast({
      header,
      message,
      icon,
      iconCategory: 'info',
      position: 'bottom',
      timeout: 1000,
    });
  }
}
