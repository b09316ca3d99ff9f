/*
 * Opens the gallery's wizard page from a button, passing the slide up and down animation along
 * with the navigation.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { slideUpDownAnimation } from '@app/interaction/navigation/page-transition';
import { ButtonComponent } from '@app/shared/page/button/button.component';

@Component({
  selector: 'tlm-wizards-section',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-button (tlmClick)="open()">Start a wizard</tlm-button>',
})
export class WizardsSection {
  private readonly navigationService = inject(NavigationService);

  protected open(): void {
    // `void` marks the result as left alone on purpose, since nothing here depends on when the
    // navigation ends.
    void this.navigationService.navigateForward('/gallery/wizard', { animation: slideUpDownAnimation });
  }
}
