import { ChangeDetectionStrategy, Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { LoadingController } from '@ionic/angular/loading-controller';
import { debounceTime } from 'rxjs';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { untilTapIsOver } from '@app/interaction/taps/tap-under-way';

/** Dims the whole screen while something loads that no button shows. Placed once, in the root page. */
@Component({
  selector: 'app-loading-container',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '',
  styles: ':host { display: none; }',
})
export class LoadingContainerComponent {
  private readonly loadingController = inject(LoadingController);
  private hideSpinner?: () => Promise<void>;

  constructor() {
    const destroyRef = inject(DestroyRef);
    inject(LoadingService)
      // A loading that starts and stops in one turn shows nothing.
      .loadingInfo$.pipe(debounceTime(1), takeUntilDestroyed(destroyRef))
      .subscribe(({ isLoading, target }) => {
        if (isLoading && !target) {
          this.hideSpinner ??= this.showSpinner();
        } else {
          this.dismiss();
        }
      });
    destroyRef.onDestroy(() => this.dismiss());
  }

  /** A quick answer is there before the spinner is, which then must leave the keyboard to whoever types on. */
  private showSpinner(): () => Promise<void> {
    let isWanted = true;
    const created = this.loadingController.create({ showBackdrop: true, spinner: 'crescent' });
    const shown = Promise.all([created, untilTapIsOver()]).then(([overlay]) =>
      isWanted ? overlay.present() : overlay.remove(),
    );
    return async () => {
      isWanted = false;
      const overlay = await created;
      overlay.keyboardClose = false;
      await shown;
      await overlay.dismiss();
    };
  }

  private dismiss(): void {
    void this.hideSpinner?.();
    this.hideSpinner = undefined;
  }
}
