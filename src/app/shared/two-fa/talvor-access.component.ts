/*
 * Brings the participant from a button to the app on one particular phone. If a challenge has
 * several phones to choose from and none is chosen, a list opens by itself, and the button opens
 * it again until there is a choice. The component keeps no choice of its own: it emits the picked
 * target and depends on the parent to hand it back as the current one. Only then does a press emit
 * the access mode.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonState } from '@app/base/enums/button';
import { Equals } from '@app/base/types';
import type { DispatchTarget } from '@app/server/actions/auth.actions';
import { ListDisplayType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import { TalvorAccessMode } from '@app/store/two-fa/two-fa.types';
import { ButtonComponent } from '../page/button/button.component';
import { LoadableDirective } from '../page/button/loadable.directive';
import { InnerHTMLDirective } from '../page/html/inner-html.directive';
import { IconComponent } from '../page/icon/icon.component';

/** Asks the participant to install the authenticator app or to confirm in it, on the phone of their choice. */
@Component({
  selector: 'tlm-talvor-access',
  imports: [ButtonComponent, IconComponent, InnerHTMLDirective, LoadableDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './talvor-access.component.html',
  styleUrl: './talvor-access.component.css',
})
export class TalvorAccessComponent {
  readonly talvorAccessMode = input.required<TalvorAccessMode>();
  readonly isTerminal = input<boolean>();
  readonly currentDispatchTarget = input<DispatchTarget | null>();
  readonly deviceBindingsList = input<LookupListItem[] | null>();

  readonly tlmAccessClick = output<TalvorAccessMode>();
  readonly tlmSelectDeviceClick = output<DispatchTarget>();

  protected readonly modes = TalvorAccessMode;
  /**
   * Only an explicit false disables the button; while the input is still undefined it can be
   * pressed.
   */
  protected readonly buttonState = computed(() =>
    this.isTerminal() === false ? ButtonState.DISABLED : ButtonState.ENABLED,
  );
  /**
   * A missing list becomes an empty one. When Equals finds a new list equal to the old, the
   * computed values and the effect built on it do not run again.
   */
  private readonly devices = computed(() => this.deviceBindingsList() ?? [], { equal: Equals });
  protected readonly hasSeveralDevices = computed(() => this.devices().length > 1);
  protected readonly selectedTarget = computed(() =>
    this.devices().find(({ code }) => code === this.currentDispatchTarget()?.id),
  );

  private readonly modalService = inject(ModalService);
  private readonly isDeviceSelectionModalOpen = signal(false);

  /** A request can't be sent before it is known which of the phones this one is. */
  private readonly isDeviceMissing = computed(
    () =>
      this.talvorAccessMode() === TalvorAccessMode.CHALLENGE &&
      !this.currentDispatchTarget() &&
      this.hasSeveralDevices(),
  );

  constructor() {
    effect(() => {
      // Read untracked, since closing the list sets this flag to false. As a dependency it would
      // run the effect again and reopen a list just dismissed without a choice.
      const isOpen = untracked(this.isDeviceSelectionModalOpen);
      if (this.isDeviceMissing() && !isOpen) {
        // The method reads and writes signals before its first await; untracked keeps them from
        // becoming dependencies of the effect.
        untracked(() => void this.openDeviceList());
      }
    });
  }

  protected useApp(): void {
    // Reached when the list was dismissed without a choice: the press asks again instead of
    // sending a request.
    if (this.isDeviceMissing()) {
      void this.openDeviceList();
    } else {
      this.tlmAccessClick.emit(this.talvorAccessMode());
    }
  }

  async openDeviceList(): Promise<void> {
    this.isDeviceSelectionModalOpen.set(true);
    try {
      const result = await this.modalService.openModalList({
        list: this.devices(),
        selectedItem: this.selectedTarget(),
        componentProps: {
          displayType: ListDisplayType.SIMPLE,
          listTitle: 'twoStepVerification.title.SelectCurrentDevice',
          footNote: 'twoStepVerification.text.CannotSeeDevice',
          cssClass: 'modal-backdrop',
        },
      });
      // A list closed without a selection emits nothing, so the phone stays missing.
      if (result?.selectedItem) {
        this.tlmSelectDeviceClick.emit(result.selectedItem.data as DispatchTarget);
      }
    } finally {
      // Runs after a failure as well; a flag left at true would keep the effect from ever opening
      // the list again.
      this.isDeviceSelectionModalOpen.set(false);
    }
  }
}
