/*
 * Renders the translated legal texts as HTML through a directive, with the filing number only on
 * request, and closes with the version as plain text.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';

/** The legal texts and the version of the app. */
@Component({
  selector: 'tlm-legal-section',
  imports: [InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div [tlmInnerHTML]="'global.info.DisclaimerInfo' | translate"></div>
    <div [tlmInnerHTML]="'global.info.CopyRightInfo' | translate: { args: [year] }"></div>
    <div [tlmInnerHTML]="'global.info.RightsInfo' | translate"></div>
    <div [tlmInnerHTML]="'global.text.LegalNotice' | translate"></div>
    @if (showAppFilingNumber()) {
      <div [tlmInnerHTML]="'global.text.FilingNumber' | translate"></div>
    }
    <div>{{ 'global.info.Version' | translate }} {{ appVersion() }}</div>
  `,
  host: { class: 'P3' },
  styles: `
    :host {
      display: block;
      margin-block-start: 24px;
      line-height: 1.25rem;
      text-align: center;
      text-wrap: balance;
    }
  `,
})
export class LegalSectionComponent {
  readonly appVersion = input.required<string>();
  /**
   * Off unless the parent sets it; the more page passes the value from its view state.
   */
  readonly showAppFilingNumber = input(false);

  protected readonly year = String(new Date().getFullYear());
}
