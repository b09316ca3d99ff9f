import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import { RoundButtonComponent } from '../page/button/round-button.component';
import { HideWhenKeypadVisibleDirective } from '../page/view/hide-when-keypad-visible.directive';
import { letKeyboardScroll } from '../page/view/let-keyboard-scroll';
import { VisibilityChangeDirective } from '../page/view/visibility-change.directive';
import { DialogNameDirective } from './dialog-name.directive';

/**
 * The frame of a page that lies over another: title, close button, scrolling content and an optional footer, whose lines
 * show only while content lies under them.
 */
@Component({
  selector: 'tlm-modal-page',
  imports: [
    DialogNameDirective,
    HideWhenKeypadVisibleDirective,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    RoundButtonComponent,
    TranslatePipe,
    VisibilityChangeDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './modal-page.component.html',
  styleUrl: './modal-page.component.css',
  // A translation key is no tooltip.
  host: { '[attr.title]': 'null' },
})
export class ModalPageComponent {
  /** Translation key or text. */
  readonly title = input<string | null>();
  readonly tlmClose = output<void>();

  readonly content = viewChild.required(IonContent);
  private readonly contentElement = viewChild.required<IonContent, ElementRef<HTMLIonContentElement>>(IonContent, {
    read: ElementRef,
  });
  protected readonly header = viewChild.required<IonHeader, ElementRef<Element>>(IonHeader, { read: ElementRef });
  protected readonly footer = viewChild.required<IonFooter, ElementRef<Element>>(IonFooter, { read: ElementRef });
  private readonly ownPage = inject(OwnModalPage);

  constructor() {
    afterNextRender(() => void letKeyboardScroll(this.contentElement().nativeElement));
  }

  protected close(): void {
    this.tlmClose.emit();
    void this.ownPage.close();
  }
}
