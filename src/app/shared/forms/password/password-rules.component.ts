import { ChangeDetectionStrategy, Component, effect, input, signal, untracked } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { startWith } from 'rxjs';
import { IconComponent } from '@app/shared/page/icon/icon.component';

const rules = [
  { error: 'hasUpperCase', label: 'login.label.OneUpperCase' },
  { error: 'hasLowerCase', label: 'login.label.OneLowerCase' },
  { error: 'hasDigit', label: 'login.label.OneDigit' },
  { error: 'minLength', label: 'login.label.SevenCharacters' },
];

/** Lists what a new password needs and ticks off what it has while it is typed. */
@Component({
  selector: 'tlm-password-rules',
  imports: [IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <p class="P2">{{ 'login.info.PasswordMustContain' | translate }}</p>
    <ul>
      @for (rule of rules; track rule.error) {
        @let isKept = !brokenRules().includes(rule.error);
        <li class="P2" [class.kept]="isKept">
          <tlm-icon [name]="'assets/icons/validation-tick' + (isKept ? '-success' : '') + '.svg'" />
          <span>{{ rule.label | translate }}</span>
          @if (isKept) {
            <span class="visually-hidden">✓</span>
          }
        </li>
      }
    </ul>
  `,
  styles: `
    :host {
      display: block;
      padding: 12px 16px 0;
    }
    ul {
      margin: 4px 0 0;
      padding: 0;
      list-style: none;
    }
    li {
      position: relative;
      display: flex;
      align-items: center;
      gap: 8px;
      padding-block: 2px;
    }
    tlm-icon {
      --icon-size: 18px;
    }
    .kept {
      color: var(--text);
    }
    .kept tlm-icon {
      color: var(--success);
    }
  `,
})
export class PasswordRulesComponent {
  /** The first one given is watched for good. */
  readonly control = input<AbstractControl | null>();

  protected readonly rules = rules;
  protected readonly brokenRules = signal<string[]>([]);
  private watched?: AbstractControl;

  constructor() {
    effect((onCleanup) => {
      const control = (this.watched ??= this.control() ?? undefined);
      const changes = control?.valueChanges
        .pipe(startWith(null))
        .subscribe(() => untracked(() => this.brokenRules.set(Object.keys(control.errors ?? {}))));
      onCleanup(() => changes?.unsubscribe());
    });
  }
}
