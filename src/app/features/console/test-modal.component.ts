import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import { ButtonComponent } from '@app/shared/page/button/button.component';

/** A sample of the app's text styles. */
@Component({
  selector: 'test-modal',
  imports: [ButtonComponent, IonContent, IonHeader, IonToolbar],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header>
      <ion-toolbar>
        <div slot="start" class="T5">Test Modal</div>
        <tlm-button slot="end" kind="worker" size="small" (tlmClick)="close()">Close</tlm-button>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      @for (style of ['T1', 'T2', 'T3', 'T4']; track style) {
        <h2 [class]="style">Title {{ style }}<br />on two lines</h2>
      }
      <p class="P1">This is a paragraph. It says what the page is about.</p>
      <p class="P2">This is a caption. It stands below a picture or a value.</p>
      <p class="P3">This is a legal note. It stands at the end of a page.</p>
    </ion-content>
  `,
  styles: `
    :is(h2, p) {
      margin-block: 16px;
    }
  `,
})
export class TestModalComponent {
  private readonly ownPage = inject(OwnModalPage);

  protected close(): void {
    void this.ownPage.close();
  }
}
