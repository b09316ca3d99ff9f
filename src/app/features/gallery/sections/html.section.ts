import { ChangeDetectionStrategy, Component } from '@angular/core';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';

const section = (title: string, attributes = '', classes = '') => `
  <div class="CollapsibleView ${classes}" ${attributes}>
    <div class="CollapsibleViewHeader">${title}</div>
    <div class="CollapsibleViewContent"><p>${title} holds a <a navigateto="TASKS" navigationtype="internal">link</a>
      and a list:</p><ul><li>First</li><li>Second</li></ul></div>
  </div>`;

@Component({
  selector: 'tlm-html-section',
  imports: [InnerHTMLDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div [tlmInnerHTML]="text"></div>
    <h2 class="group-title">With the styles of server content only</h2>
    <div class="P1" [tlmInnerHTML]="text" [useShadowDOM]="true"></div>
  `,
})
export class HtmlSection {
  protected readonly text = `<p>A text with <b>markup</b>, a script that is gone<script>alert(1)</script>
    <img src="none:" alt="" onerror="alert(2)"><iframe title="Frame" hidden srcdoc="<script>parent.alert(3)</script>"></iframe>,
    a <a href="java&#10;script:alert(4)">harmless address</a> and <info text="an explanation">What the explanation says.</info>.</p>
    ${section('On its own')}
    ${section('First of two', 'groupName="two"', 'DefaultExpandedCollapsibleView')}
    ${section('Second of two', 'groupName="two"')}`;
}
