import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import type { TutorialItem } from '@app/store/tutorials/tutorial-targets';
import { TutorialService } from '@app/store/tutorials/tutorial.service';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { RoundButtonComponent } from '@app/shared/page/button/round-button.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { SliderWrapperComponent } from '@app/shared/page/slider/slider-wrapper.component';

/** Explains what is new on a page, one slide for each tutorial. A slide that has been in view counts as seen. */
@Component({
  selector: 'tlm-tutorial',
  imports: [
    ButtonComponent,
    InnerHTMLDirective,
    IonContent,
    RoundButtonComponent,
    SliderWrapperComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './tutorial.component.html',
  styleUrl: './tutorial.component.css',
})
export class TutorialComponent {
  readonly tutorials = input<TutorialItem[] | null>();

  private readonly tutorialService = inject(TutorialService);
  private readonly ownPage = inject(OwnModalPage);

  protected complete(index: number): void {
    const tutorial = this.tutorials()?.[index];
    if (tutorial) {
      this.tutorialService.completeTutorialByIDs([tutorial.id]);
    }
  }

  protected close(): void {
    void this.ownPage.close();
  }
}
