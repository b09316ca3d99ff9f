import { DestroyRef, Directive, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { ButtonComponent } from './button.component';

/** All that are there. The pages of a wizard lie over each other, and the main buttons of all of them have one name. */
const buttons = new Set<ButtonComponent>();

/** Shows the loading that names the button inside the button. It ends with the button, whatever still runs. */
@Directive({ selector: 'tlm-button[tlmLoadable]' })
export class LoadableDirective {
  private readonly button = inject(ButtonComponent);
  private readonly loadingService = inject(LoadingService);
  private readonly loadingInfo = toSignal(this.loadingService.loadingInfo$);

  constructor() {
    effect(() => {
      const name = this.button.name();
      const info = this.loadingInfo();
      this.button.loading.set(!!name && !!info?.isLoading && info.target === name);
    });
    buttons.add(this.button);
    inject(DestroyRef).onDestroy(() => this.endLoading());
  }

  private endLoading(): void {
    buttons.delete(this.button);
    const hasTwin = [...buttons].some((button) => button.name() === this.button.name());
    if (this.button.loading() && !hasTwin) {
      this.loadingService.stopLoading();
    }
  }
}
