/*
 * Fills the frame of a wizard step with a closing page. Icon, title, text and server messages all
 * go into the header template and no body is passed, so the frame marks itself as being without
 * one. The footer template brings its own button, which leaves the flow directly and does not go
 * through the frame's main action. Title, text and messages are each left out when empty.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { ServerMessage } from '@app/base/types';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { ButtonComponent } from '../page/button/button.component';
import { InnerHTMLDirective } from '../page/html/inner-html.directive';
import { IconComponent } from '../page/icon/icon.component';
import { StaticBannersComponent } from '../page/messages/static-banners.component';
import { FlowStepComponent } from './flow-step.component';

/** The last page of a wizard: what was entered has arrived, and the one way leads out. */
@Component({
  selector: 'tlm-confirmation-step',
  imports: [
    ButtonComponent,
    FlowStepComponent,
    IconComponent,
    InnerHTMLDirective,
    StaticBannersComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step class="transparent-footer" [name]="step()" [headerTemplate]="header" [footerTemplate]="footer" />
    <ng-template #header>
      <tlm-icon name="assets/icons/confirmation-icon.svg" />
      @if (title(); as title) {
        <h1 class="T2">{{ title | translate }}</h1>
      }
      @if (text(); as text) {
        <p class="text" [tlmInnerHTML]="text | translate: { args: textArguments() }"></p>
      }
      @if (messages()?.length) {
        <tlm-static-banners [messages]="messages()" />
      }
    </ng-template>
    <ng-template #footer>
      <tlm-button kind="manager" [inverted]="true" (tlmClick)="exit()">{{ buttonLabel() | translate }}</tlm-button>
    </ng-template>
  `,
  styles: `
    :host {
      display: contents;
    }
    tlm-icon {
      --icon-size: 72px;
      display: block;
      margin-block: 40px 28px;
    }
    .text {
      margin-block-start: 8px;
      color: var(--on-dark-muted);
    }
    tlm-static-banners {
      margin-block-start: 24px;
    }
  `,
  // A translation key is no tooltip.
  host: { '[attr.title]': 'null' },
})
export class ConfirmationStepComponent {
  /** Name of the step. */
  readonly step = input.required<string>();
  /** Translation keys, as the others. */
  readonly title = input<string | null>();
  /**
   * Rendered as HTML after translation, unlike the title, which is plain text.
   */
  readonly text = input<string | null>();
  /**
   * Reach the translation as one parameter called args, so a text picks its values out of that
   * list by position.
   */
  readonly textArguments = input<readonly string[]>([]);
  /**
   * A translation key too; the default applies only where the page binds no label.
   */
  readonly buttonLabel = input('global.button.Close');
  /** What the server says about it. */
  readonly messages = input<readonly ServerMessage[] | null>();

  private readonly flowFacade = inject(FlowFacade);

  /**
   * Exits without the confirmation that the frame's quit may ask for, as nothing entered is left
   * to lose here. The promise is not awaited.
   */
  protected exit(): void {
    void this.flowFacade.exit();
  }
}
