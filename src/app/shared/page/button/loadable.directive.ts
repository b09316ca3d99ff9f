import { Directive, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { LoadingService } from '@app/store/loading/loading.service';
import { ButtonComponent } from './button.component';

/** Shows the loading that names the button inside the button. */
@Directive({ selector: 'tlm-button[tlmLoadable]' })
export class LoadableDirective {
  private readonly button = inject(ButtonComponent);
  private readonly loadingInfo = toSignal(inject(LoadingService).loadingInfo$);

  constructor() {
    effect(() => {
      const name = this.button.name();
      const info = this.loadingInfo();
      this.button.loading.set(!!name && !!info?.isLoading && info.target === name);
    });
  }
}
