import { ChangeDetectionStrategy, Component, inject, Injectable, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { ReloadComponentReloadFailedComponent } from '@app/interaction/loading/reload-component.actions';
import { ButtonComponent } from '../button/button.component';

@Injectable({ providedIn: 'root' })
export class LoadingFailedFacade {
  private readonly store = inject(Store);

  reloadFailedComponent(): void {
    this.store.dispatch(new ReloadComponentReloadFailedComponent());
  }
}

/** Stands where data failed to load; its button fetches again whatever failed, on any page. */
@Component({
  selector: 'tlm-loading-failed',
  imports: [ButtonComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <p class="P1" [class.inverted]="inverted()" role="status">{{ message() | translate }}</p>
    <tlm-button kind="line-manager" size="small" [inverted]="inverted()" (tlmClick)="reload()">{{
      'global.button.ReloadData' | translate
    }}</tlm-button>
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      display: flex;
      flex-direction: column;
      align-items: center;
      justify-content: center;
      gap: 8px;
      padding: 16px;
      text-align: center;
    }
    p {
      max-width: 280px;
      color: var(--muted);
    }
    .inverted {
      color: var(--on-dark-muted);
    }
  `,
})
export class LoadingFailedComponent {
  readonly message = input('global.error.ComponentFailedToLoad');
  readonly inverted = input(false);

  private readonly facade = inject(LoadingFailedFacade);

  protected reload(): void {
    this.facade.reloadFailedComponent();
  }
}
