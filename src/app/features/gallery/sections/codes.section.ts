/*
 * Shows the input for security codes once for a login and once for a challenge, the messages that
 * go with it, and the access view of the authenticator app in three modes. Codes from both inputs
 * end in one list, printed in order of arrival; the handler here only collects them and does not
 * check them.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { FormGroup } from '@angular/forms';
import { TwoFaChannel, TwoFaSource } from '@app/server/actions/two-fa.actions';
import { TalvorAccessMode } from '@app/store/two-fa/two-fa.types';
import { FieldFormControl } from '@app/shared/forms/model';
import { SecurityCodeInputComponent } from '@app/shared/two-fa/security-code-input.component';
import { SecurityCodeMessagesComponent } from '@app/shared/two-fa/security-code-messages.component';
import { TalvorAccessComponent } from '@app/shared/two-fa/talvor-access.component';

/**
 * A function and not a shared constant, so that each input has its own group and a code typed into
 * one does not show in the other.
 */
const codeForm = () => new FormGroup({ codeInput: new FieldFormControl('', 'tlcode') });

/** How participants confirm that it is them. */
@Component({
  selector: 'tlm-codes-section',
  imports: [SecurityCodeInputComponent, SecurityCodeMessagesComponent, TalvorAccessComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2 class="section-title">The code of a login</h2>
    <tlm-security-code-input [form]="loginForm" [source]="sources.AUTH" (tlmVerifyCode)="take($event)" />
    <tlm-security-code-messages [nextChannel]="channels.VOICE" [isTwoFaMandatory]="false" />
    <h2 class="section-title">The code of a challenge</h2>
    <tlm-security-code-input
      [form]="challengeForm"
      [source]="sources.CHALLENGE"
      [currentChannel]="channels.VOICE"
      [codeExpiryInMin]="0.2"
      (tlmVerifyCode)="take($event)"
    />
    <p class="P2">Taken: {{ codes().join(', ') }}</p>
    <h2 class="section-title">The authenticator app</h2>
    <tlm-talvor-access [talvorAccessMode]="modes.NONE" [deviceBindingsList]="phones" />
    <h2 class="section-title">Not installed</h2>
    <tlm-talvor-access [talvorAccessMode]="modes.INSTALL" />
    <h2 class="section-title">Not installed at the login</h2>
    <tlm-talvor-access [talvorAccessMode]="modes.INSTALLATION_INFO" />
  `,
})
export class CodesSection {
  /**
   * A template cannot reach module imports, so this field and the next two pass the enums on.
   */
  protected readonly channels = TwoFaChannel;
  protected readonly sources = TwoFaSource;
  protected readonly modes = TalvorAccessMode;
  protected readonly loginForm = codeForm();
  /**
   * Belongs to the input with an expiry of 0.2 minutes, which is 12 seconds, so there is not long
   * to wait for it.
   */
  protected readonly challengeForm = codeForm();
  protected readonly codes = signal<readonly string[]>([]);
  protected readonly phones = ['iPhone of Elin', 'Old phone'].map((title) => ({ title, code: title }));

  protected take(code: string): void {
    // Builds a new array, as a signal compares by identity and would not notice a push into the
    // old one.
    this.codes.update((codes) => [...codes, code]);
  }
}
