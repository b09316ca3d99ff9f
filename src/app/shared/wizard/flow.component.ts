import { ChangeDetectionStrategy, Component, ElementRef, inject, ViewEncapsulation } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { flowStepTransition } from './flow-step-transition';

/**
 * The outlet of a wizard's step pages. Ink above, paper below; with the class "single-color" toolbar and body share one
 * light background.
 */
@Component({
  selector: 'tlm-flow',
  imports: [IonRouterOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  encapsulation: ViewEncapsulation.None,
  template: '<ion-router-outlet [animation]="transition" [swipeGesture]="false" />',
  styleUrl: './flow.component.css',
})
export class FlowComponent {
  protected readonly transition = flowStepTransition;
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  get isSingleColor(): boolean {
    return this.host.classList.contains('single-color');
  }
}
