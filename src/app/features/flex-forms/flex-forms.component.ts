import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FlexFormsFacade } from '@app/store/flex-forms/flex-forms.facade';
import { FlowComponent } from '@app/shared/wizard/flow.component';

/** Holds the pages of a flexible form. */
@Component({
  selector: 'tlm-flex-forms',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow [class.single-color]="viewState().singleColorFlow" />',
})
export class FlexFormsComponent {
  private readonly facade = inject(FlexFormsFacade);

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  constructor() {
    this.facade.initFlexFormsFlow();
  }
}
