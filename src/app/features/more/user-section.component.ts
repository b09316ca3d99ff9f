/*
 * Shows the user's id, with the name above it and the last login below it where these are present.
 * The badge gets its minimum height only together with a name.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { MoreUserData } from '@app/store/more/more.state';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

/** Who is logged in, and when that was last. */
@Component({
  selector: 'tlm-user-section',
  imports: [FormattedPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (userData(); as user) {
      <div class="badge" [class.large]="user.userName">
        @if (user.userName; as name) {
          <div class="T5">{{ name }}</div>
        }
        <div class="P2">{{ 'global.label.UserId' | translate }}: {{ user.userId }}</div>
      </div>
      @if (user.lastLogin; as lastLogin) {
        <p class="P2">{{ 'personalData.label.LastLogon' | translate: { args: [lastLogin | formatted] } }}</p>
      }
    }
  `,
  styles: `
    :host {
      display: block;
      text-align: center;
    }
    .badge {
      overflow-wrap: break-word;
    }
    .badge.large {
      min-height: 44px;
    }
    p {
      margin-block: 8px 20px;
    }
  `,
})
export class UserSectionComponent {
  /**
   * Undefined until the parent sets it; undefined and null both leave the section empty. The
   * template tests for truthiness, so an empty name or last login is left out just like a missing
   * one.
   */
  readonly userData = input<MoreUserData | null>();
}
