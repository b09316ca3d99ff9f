import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { ChoiceRowComponent } from '@app/shared/forms/choice/choice-row.component';
import { RadioComponent } from '@app/shared/forms/radio/radio.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { OrderEntryStep } from '@app/store/order-entry/order-entry-step';
import { OrderEntryProductFacade } from './order-entry-product.facade';

/** The first question of an order: which kind of holding it is about. */
@Component({
  selector: 'tlm-order-entry-product-list',
  imports: [
    BannerContainerComponent,
    ChoiceRowComponent,
    FlowStepComponent,
    RadioComponent,
    StaticBannersComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step
      [name]="step"
      [canGoOn]="facade.isStepValid$"
      [headerTemplate]="header"
      [bodyTemplate]="body"
      (tlmMain)="facade.submitStep()"
    />
    <ng-template #header>
      <h1 class="T2">{{ 'orderEntry.title.ChooseProduct' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      @let view = viewState();
      <tlm-banner-container />
      <tlm-static-banners [messages]="view.messages" />
      <div class="choices card">
        @for (product of view.products; track product.productType) {
          <tlm-choice-row class="marker-item" [title]="capitalise(product.name)">
            <tlm-radio
              name="instrument"
              [value]="product.productType"
              [checked]="product.productType === view.selectedProduct?.productType"
              (tlmChange)="facade.selectProduct(product)"
            />
          </tlm-choice-row>
        }
      </div>
    </ng-template>
  `,
  styleUrl: '../choices.css',
})
export class OrderEntryProductListComponent {
  protected readonly facade = inject(OrderEntryProductFacade);

  protected readonly step = OrderEntryStep.PRODUCT;
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  protected capitalise(name?: string | null): string {
    return name ? name.charAt(0).toUpperCase() + name.slice(1) : '';
  }
}
