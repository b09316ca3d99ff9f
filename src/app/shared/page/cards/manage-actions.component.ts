import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonKind, ButtonSize } from '@app/base/enums/button';
import { ModalService } from '@app/interaction/modal/modal.service';
import { ButtonComponent } from '../button/button.component';
import { LoadableDirective } from '../button/loadable.directive';

export interface ManageAction {
  /** Missing for the single action of a plain button. */
  action?: string | null;
  /** Title in the menu. */
  label?: string | null;
}

/** One button that is either an action itself or opens a menu of actions. */
@Component({
  selector: 'tlm-manage-actions',
  imports: [ButtonComponent, LoadableDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-button
      tlmLoadable
      [kind]="kind()"
      [size]="size()"
      [inverted]="inverted()"
      [name]="name()"
      [state]="disabled() ? 'disabled' : 'enabled'"
      [icon]="isMenu() ? 'chevron-down' : null"
      (tlmClick)="choose()"
      >{{ buttonLabel() | translate }}</tlm-button
    >
  `,
  styles: `
    :host {
      display: block;
      min-width: 0;
    }
    /* The platform writes the label: a long one takes two lines where it would lie over its neighbour. */
    tlm-button {
      max-width: 100%;
      --label-lines: normal;
    }
  `,
})
export class ManageActionsComponent {
  readonly actions = input<readonly ManageAction[] | null>();
  readonly buttonLabel = input('');
  readonly kind = input<ButtonKind>(ButtonKind.MANAGER);
  readonly size = input<ButtonSize>(ButtonSize.NORMAL);
  readonly inverted = input(false);
  readonly name = input<string | null>();
  readonly disabled = input(false);
  readonly tlmClick = output<ManageAction>();

  protected readonly isMenu = computed(() => {
    const actions = this.actions() ?? [];
    return actions.length !== 1 || !!actions[0].action;
  });

  private readonly modalService = inject(ModalService);
  private isChoosing = false;

  /** The menu takes a moment to open: a further tap on the button meanwhile would open a second one. */
  protected async choose(): Promise<void> {
    if (this.isChoosing) {
      return;
    }
    this.isChoosing = true;
    try {
      const actions = this.actions() ?? [];
      const chosen = this.isMenu() ? await this.chooseFromMenu(actions) : actions[0];
      if (chosen) {
        this.tlmClick.emit(chosen);
      }
    } finally {
      this.isChoosing = false;
    }
  }

  private async chooseFromMenu(actions: readonly ManageAction[]): Promise<ManageAction | undefined> {
    const result = await this.modalService.openModalList({
      list: actions.map(({ action, label }) => ({ code: action ?? '', title: label ?? '' })),
      componentProps: { listTitle: this.buttonLabel(), showSelection: false },
    });
    const code = result?.selectedItem?.code;
    return code === undefined ? undefined : (actions.find(({ action }) => action === code) ?? actions[0]);
  }
}
