import { ChangeDetectionStrategy, Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { LoadingController } from '@ionic/angular/loading-controller';
import { debounceTime } from 'rxjs';
import { LoadingService } from '@app/ui/loading/loading.service';

/** Dims the whole screen while something loads that no button shows. Placed once, in the root page. */
@Component({
  selector: 'app-loading-container',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '',
  styles: ':host { display: none; }',
})
export class LoadingContainerComponent {
  private readonly loadingController = inject(LoadingController);
  private overlay?: Promise<HTMLIonLoadingElement>;

  constructor() {
    const destroyRef = inject(DestroyRef);
    inject(LoadingService)
      // A loading that starts and stops in one turn shows nothing.
      .loadingInfo$.pipe(debounceTime(1), takeUntilDestroyed(destroyRef))
      .subscribe(({ isLoading, target }) => {
        if (isLoading && !target) {
          this.overlay ??= this.present();
        } else {
          void this.dismiss();
        }
      });
    destroyRef.onDestroy(() => void this.dismiss());
  }

  private async present(): Promise<HTMLIonLoadingElement> {
    const overlay = await this.loadingController.create({ showBackdrop: true, spinner: 'crescent' });
    await overlay.present();
    return overlay;
  }

  private async dismiss(): Promise<void> {
    const overlay = this.overlay;
    this.overlay = undefined;
    await (await overlay)?.dismiss();
  }
}
