import { computed, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { filter, firstValueFrom } from 'rxjs';
import { ReloadSource, RELOADED_APP_FROM_TIMEOUT } from '@app/server/session/application.actions';
import { BiometricStatus, type StoredAccount } from '@app/server/actions/auth.actions';
import { BiometricService } from '@app/device/biometric/biometric.service';
import { BiometricSensorType } from '@app/device/biometric/biometric.types';
import { BiometricFacade } from '@app/store/auth/biometrics/biometric.facade';

const hasBiometricLogin = (account?: StoredAccount) =>
  !!account?.userId && account.biometricEnabled === BiometricStatus.ENABLED;

/** When the password page offers the login by face or finger, and when it starts it by itself. */
@Injectable()
export class BiometricLogin {
  private readonly facade = inject(BiometricFacade);
  private readonly type = toSignal(this.facade.biometricType$, { initialValue: BiometricSensorType.NONE });
  private readonly participant = toSignal(this.facade.participant$);
  private readonly isInProgress = toSignal(this.facade.isBiometricInProgress$);

  readonly icon = computed(() => `biometric-icon-${this.type()}`);
  readonly isOffered = computed(
    () => BiometricService.validBiometricType(this.type()) && hasBiometricLogin(this.participant()),
  );

  constructor() {
    this.facade.shouldTriggerRefreshBioType$
      .pipe(
        filter((isInFront) => isInFront && !this.isInProgress()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.facade.getDeviceBiometric());
  }

  /**
   * Opens the prompt without being asked where it is sure whose login it is: of the only account on the device, or, with
   * `force`, of one that was just chosen. After a logout or an error nobody wants to be logged in again at once, and on a
   * device that can't be trusted only who asks for it.
   */
  async takeOnceAutoBiometricLogin(force = false): Promise<void> {
    await this.facade.whenTypeIsKnown();
    const { participant, appState, lastAlert, singleAccount, hasIntegrityObjection } = await firstValueFrom(
      this.facade.viewState$,
    );
    const isChosen = force || appState.source === ReloadSource.PUSH_NOTIFICATION;
    const isOrdinaryStart =
      isChosen || appState.source === ReloadSource.NONE || lastAlert.action === RELOADED_APP_FROM_TIMEOUT;
    const isSure = !hasIntegrityObjection && isOrdinaryStart && (isChosen || singleAccount);
    if (isSure && this.isOffered() && !this.isInProgress() && participant) {
      this.facade.verifyAndLoadBiometricSecret(participant.userId);
    }
  }
}
