import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { BiometricService } from '@app/device/biometric/biometric.service';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';

/** The terms of use of the login by face or finger. */
@Component({
  selector: 'tlm-biometric-terms',
  imports: [InnerHTMLDirective, ModalPageComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page [title]="sensor() && 'global.title.Enable' + sensor() + 'Terms'">
      @if (sensor(); as sensor) {
        <div class="P1" [tlmInnerHTML]="'global.text.Enable' + sensor + 'Terms' | translate"></div>
      }
    </tlm-modal-page>
  `,
})
export class BiometricTermsComponent {
  protected readonly sensor = toSignal(inject(BiometricService).getBiometricSensorType());
}
