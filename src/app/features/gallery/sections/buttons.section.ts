/*
 * Puts the buttons of the kit side by side in their kinds, sizes and states, so that they can be
 * compared and pressed. Presses on the kind buttons at the top run through one counter, shown as
 * the last name and a total. Loading is reached in two ways: two buttons have their own loading
 * signal set directly, while a third goes with store actions that carry its name. The list at the
 * end keeps its own active index, apart from the counter.
 */
import { afterNextRender, ChangeDetectionStrategy, Component, inject, signal, viewChildren } from '@angular/core';
import { Store } from '@ngxs/store';
import { ButtonKind } from '@app/base/enums/button';
import { LoadingStopLoader } from '@app/server/actions/loading.actions';
import { LoadingStartLoading } from '@app/interaction/loading/loading.actions';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { RoundButtonComponent } from '@app/shared/page/button/round-button.component';
import { ButtonListComponent } from '@app/shared/page/button-list/button-list.component';

@Component({
  selector: 'tlm-buttons-section',
  imports: [ButtonComponent, ButtonListComponent, LoadableDirective, RoundButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="two">
      @for (kind of kinds; track kind) {
        <tlm-button [kind]="kind" (tlmClick)="count(kind)">{{ kind }}</tlm-button>
        <tlm-button [kind]="kind" state="disabled" (tlmClick)="count(kind)">Disabled</tlm-button>
      }
      <tlm-button kind="manager" [destructive]="true">Destructive</tlm-button>
      <tlm-button kind="worker" icon="chevron-forward">With icon</tlm-button>
      <tlm-button #busy kind="boss">Loading</tlm-button>
      <tlm-button #busy kind="line-manager" size="small">Loading</tlm-button>
    </div>
    <tlm-button kind="boss" icon="feedback-shield" iconSlot="start"
      >A label far too long for the one line that it has</tlm-button
    >
    <p class="P2" role="status">Pressed: {{ pressed() }} ({{ presses() }})</p>
    <tlm-button tlmLoadable kind="manager" name="gallery-loading" (tlmClick)="load()"
      >Load for three seconds</tlm-button
    >
    <h2 class="group-title">Small</h2>
    <div class="row">
      @for (kind of kinds; track kind) {
        <tlm-button size="small" [kind]="kind">{{ kind }}</tlm-button>
      }
      <tlm-button size="small" kind="manager" state="disabled">Disabled</tlm-button>
    </div>
    <h2 class="group-title">On a dark surface</h2>
    <div class="dark on-dark">
      @for (kind of kinds; track kind) {
        <tlm-button [kind]="kind" [inverted]="true">{{ kind }}</tlm-button>
        <tlm-button [kind]="kind" [inverted]="true" state="disabled">Disabled</tlm-button>
      }
    </div>
    <h2 class="group-title">Round</h2>
    <div class="row">
      <tlm-round-button icon="close" label="global.button.Close" />
      <tlm-round-button icon="chevron-back" label="global.button.Back" [disabled]="true" />
    </div>
    <h2 class="group-title">List</h2>
    <tlm-button-list [items]="list" [activeIndex]="active()" (tlmClick)="active.set($event)" />
  `,
  styles: `
    .two,
    .dark {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      align-items: center;
      column-gap: 12px;
    }
    .dark {
      padding: 8px 16px;
      border-radius: var(--r-card);
      background: var(--ink);
    }
    .row {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      column-gap: 8px;
    }
  `,
})
export class ButtonsSection {
  protected readonly kinds = Object.values(ButtonKind);
  protected readonly pressed = signal('none');
  protected readonly presses = signal(0);
  /**
   * Starts on the fourth entry, 'Options', as the index counts from zero.
   */
  protected readonly active = signal(3);
  /**
   * The ids are the positions as text, from '0' for 'All' to '5' for 'Cash'.
   */
  protected readonly list = ['All', 'Shares', 'Restricted stock units', 'Options', 'Dividends', 'Cash'].map(
    (label, id) => ({ id: String(id), label }),
  );

  private readonly store = inject(Store);
  private readonly busyButtons = viewChildren<ButtonComponent>('busy');

  constructor() {
    // The view query is still empty while the constructor runs, so the signals are set after the
    // first render. Both buttons carry the same reference name, which is why one query finds them.
    afterNextRender(() => this.busyButtons().forEach((button) => button.loading.set(true)));
  }

  protected load(): void {
    this.count('loading');
    // The target repeats the name given to the button in the template; change both together.
    this.store.dispatch(new LoadingStartLoading({ target: 'gallery-loading' }));
    // The timer is not tied to the component: when the page is left within the three seconds, the
    // stop action is still sent and the start does not remain without its end.
    setTimeout(() => this.store.dispatch(new LoadingStopLoader()), 3000);
  }

  protected count(name: string): void {
    this.pressed.set(name);
    // Kept apart from the name, because pressing the same button twice leaves the name as it was:
    // after two presses on the load button the line reads 'loading (2)'.
    this.presses.update((presses) => presses + 1);
  }
}
