import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { ToggleCustomEvent } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { finalize } from 'rxjs';
import { SettingItemComponent } from '@app/shared/page/setting-item/setting-item.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { SecurityFacade } from './security.facade';

/** How the participant logs in: the password, and the login by face or finger. */
@Component({
  selector: 'tlm-security',
  imports: [ContentTemplateComponent, HeaderTemplateComponent, IonContent, IonHeader, SettingItemComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header><tlm-header-template pageTitle="global.title.Security" [canGoBack]="true" /></ion-header>
    <ion-content>
      <tlm-content-template pageTitle="global.title.Security" [viewState]="{}">
        <div class="rows">
          <tlm-setting-item
            icon="menu-password-default"
            label="personalData.link.ChangePassword"
            (tlmClick)="facade.openChangePasswordPage()"
          />
          @if (viewState()?.biometricsAvailable) {
            <tlm-setting-item
              description="global.info.BiometricsDisclaimer"
              [icon]="'biometric-icon-' + viewState()!.biometricType"
              [label]="'global.label.Enable' + (viewState()!.sensorType ?? '')"
              [toggle]="true"
              [checked]="viewState()!.biometricsEnabled"
              (tlmToggleChange)="switchBiometricLogin($event)"
            />
          }
        </div>
      </tlm-content-template>
    </ion-content>
  `,
})
export class SecurityComponent {
  protected readonly facade = inject(SecurityFacade);
  protected readonly viewState = toSignal(this.facade.viewState$);

  /** The switch has moved by itself: after a prompt that was closed or failed it must show "off" again. */
  protected switchBiometricLogin({ target, detail }: ToggleCustomEvent): void {
    this.facade
      .setBiometricsStatusForUser(detail.checked)
      .pipe(finalize(() => (target.checked = this.facade.hasBiometricLogin)))
      .subscribe({ error: () => undefined });
  }
}
