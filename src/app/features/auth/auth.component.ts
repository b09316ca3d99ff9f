/*
 * Starts the login flow and hosts the component that shows it. BiometricFacade is provided here,
 * so the components beneath share one instance that lives as long as this one.
 */
import { ChangeDetectionStrategy, Component, inject, ViewEncapsulation, type OnInit } from '@angular/core';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { BiometricFacade } from '@app/store/auth/biometrics/biometric.facade';
import { FlowComponent } from '@app/shared/wizard/flow.component';

/** Hosts the steps of the login and starts it. */
@Component({
  selector: 'tlm-auth',
  imports: [FlowComponent],
  providers: [BiometricFacade],
  changeDetection: ChangeDetectionStrategy.OnPush,
  encapsulation: ViewEncapsulation.None,
  template: '<tlm-flow class="auth-flow single-color" />',
  styleUrl: './auth.component.css',
})
export class AuthComponent implements OnInit {
  private readonly authFacade = inject(AuthFacade);

  ngOnInit(): void {
    // Runs once for each instance, after construction and before the first render of the template.
    this.authFacade.initAuthFlow();
  }
}
