import { ChangeDetectionStrategy, Component, effect, input, signal, untracked } from '@angular/core';
import { severityNameOf } from '@app/base/messages';
import { Equals, ServerMessage } from '@app/base/types';
import { AnimationDirective } from '../animations/animation.directive';
import { PageBannerComponent } from './page-banner.component';

const severityRanks = ['SEVERE', 'ERROR', 'WARNING', 'INFO'];

/** Server messages as banners, the most severe first; the participant closes them one by one. */
@Component({
  selector: 'tlm-static-banners',
  imports: [AnimationDirective, PageBannerComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (message of shown(); track message) {
      <tlm-page-banner
        tlmAnimation="slideWithZoom"
        [message]="message"
        [dismissible]="dismissible()"
        (tlmClose)="close($index)"
      />
    }
  `,
  styles: `
    :host {
      display: block;
    }
    tlm-page-banner {
      --banner-margin: 0 4px;
    }
    tlm-page-banner:last-child {
      --banner-margin: 0 var(--last-banner-margin, 16px);
    }
  `,
})
export class StaticBannersComponent {
  readonly messages = input<readonly ServerMessage[] | null>();
  readonly dismissible = input(true);

  protected readonly shown = signal<readonly ServerMessage[] | null>(null);

  constructor() {
    effect(() => {
      const messages = this.messages();
      untracked(() => this.show(messages && [...messages].sort((one, other) => rank(one) - rank(other))));
    });
  }

  protected close(position: number): void {
    this.show(this.shown()?.filter((_, index) => index !== position));
  }

  /** Equal messages keep their banners, which then neither fold up nor appear anew. */
  private show(messages: readonly ServerMessage[] | null | undefined): void {
    const shown = this.shown();
    const isSame =
      !!messages &&
      shown?.length === messages.length &&
      shown.every((message, index) => message === messages[index] || Equals(message, messages[index]));
    if (!isSame) {
      this.shown.set(messages ?? null);
    }
  }
}

function rank(message: ServerMessage): number {
  const position = severityRanks.indexOf(severityNameOf(message) ?? '');
  return position < 0 ? severityRanks.length : position;
}
