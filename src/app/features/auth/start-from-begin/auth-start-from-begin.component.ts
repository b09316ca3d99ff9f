import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { LogoutService } from '@app/store/auth/logout.service';
import { ButtonComponent } from '@app/shared/page/button/button.component';

/** Lets a participant who is lost in the middle of a login begin again, after a question. */
@Component({
  selector: 'tlm-auth-start-from-begin',
  imports: [ButtonComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-button kind="worker" name="start-from-begin" (tlmClick)="onStartFromBeginActionClick()">{{
      'login.button.StartFromBeginning' | translate
    }}</tlm-button>
  `,
})
export class AuthStartFromBeginComponent {
  private readonly logoutService = inject(LogoutService);

  protected onStartFromBeginActionClick(): void {
    this.logoutService.logoutWithConfirmation({
      title: 'login.text.StartFromBeginning',
      primaryButtonText: 'login.button.No',
      secondaryButtonText: 'login.button.Yes',
      secondaryButtonClass: undefined,
    });
  }
}
