import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  input,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { FormGroup } from '@angular/forms';
import { debounceTime, tap } from 'rxjs';
import { MessageSeverity } from '@app/base/enums';
import type { ServerMessage } from '@app/base/types';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { PageBannerComponent } from '@app/shared/page/messages/page-banner.component';
import { FormFacade } from '../form.facade';
import { getFieldLabel } from '../model';
import { ExceptionBannerFacade, type ServerMessages } from './exception-banner.facade';

/** Time in which the fields settle after a request to show their errors. */
const waitTimeForFormUpdate = 200;

const correctFieldErrors: ServerMessage = { type: MessageSeverity.ERROR, text: 'global.label.CorrectFieldErrors' };

/** Stands above a form: the server's messages about the page, and one banner that lists the fields to correct. */
@Component({
  selector: 'tlm-banner-container',
  imports: [AnimationDirective, PageBannerComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (message of pageMessages(); track message) {
      <tlm-page-banner
        class="page-level-message-banner"
        tlmAnimation="slideWithZoom"
        [message]="message"
        (tlmClose)="close(message)"
      />
    }
    @if (fieldLabels().length) {
      <tlm-page-banner
        class="field-level-message-banner"
        tlmAnimation="slideWithZoom"
        [message]="correctFieldErrors"
        [errors]="fieldLabels()"
        [category]="category()"
        (tlmClose)="closeFieldBanner()"
      />
    }
  `,
  styles: `
    :host {
      display: block;
    }
    /* The page has its own space above what comes first. */
    :host(:first-child) {
      --banner-margin: 0 16px;
    }
  `,
})
export class BannerContainerComponent {
  readonly formGroup = input<FormGroup | null>();
  /** Ends the keys of the labels: a contact category or a way of verification. */
  readonly category = input<string | null>();

  protected readonly correctFieldErrors = correctFieldErrors;
  private readonly serverMessages = signal<readonly ServerMessage[]>([]);
  /** Labels of fields that break a rule of the form itself. */
  private readonly invalidLabels = signal<readonly string[]>([]);

  private readonly labelled = computed(() =>
    this.serverMessages().map((message) => ({ message, label: this.labelOf(message) })),
  );
  protected readonly pageMessages = computed(() =>
    this.labelled().flatMap(({ message, label }) => (label === null ? [message] : [])),
  );
  protected readonly fieldLabels = computed(() => {
    const labels = [...this.invalidLabels()];
    this.labelled().forEach(({ label }) => label !== null && !labels.includes(label) && labels.push(label));
    return labels;
  });

  private readonly facade = inject(ExceptionBannerFacade);
  private readonly formFacade = inject(FormFacade);
  private readonly injector = inject(Injector);
  private readonly destroyRef = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    afterNextRender(() => {
      this.keepToModalPage();
      this.facade.viewState$
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe((messages) => this.showServerMessages(messages));
      this.followValidationRequests();
    });
  }

  protected close(closed: ServerMessage): void {
    this.serverMessages.update((messages) => messages.filter((message) => message !== closed));
  }

  protected closeFieldBanner(): void {
    this.invalidLabels.set([]);
    this.serverMessages.set(this.pageMessages());
  }

  /** What was said before is about the page beneath, and what is said here ends with this page. */
  private keepToModalPage(): void {
    const modal = this.host.closest('ion-modal');
    if (modal) {
      this.formFacade.clearAllExceptions();
      modal.addEventListener('ionModalWillDismiss', () => this.formFacade.clearAllExceptions(), { once: true });
    }
  }

  private showServerMessages({ pageLevelMessages, fieldLevelMessages }: ServerMessages): void {
    this.invalidLabels.set([]);
    this.serverMessages.set([...pageLevelMessages, ...fieldLevelMessages]);
    this.scrollToTop();
  }

  /**
   * Pages send their request in the press that makes the form show its errors: only what was said before that press is
   * out of date when the fields have settled, not a quick refusal.
   */
  private followValidationRequests(): void {
    let outdated: readonly ServerMessage[] | null = null;
    this.facade.successOfUpdateFormValidation$
      .pipe(
        tap(() => (outdated ??= this.serverMessages())),
        debounceTime(waitTimeForFormUpdate),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => {
        const remaining = this.serverMessages().filter((message) => !outdated?.includes(message));
        outdated = null;
        this.serverMessages.set(remaining);
        this.invalidLabels.set(this.findInvalidLabels());
        this.scrollToTop();
      });
  }

  private findInvalidLabels(): string[] {
    const form = this.formGroup();
    if (!form) {
      return [];
    }
    const names = Object.keys(this.facade.getInvalidFieldErrors(form));
    // The cells of a table share the label of their column.
    const labels = new Map(names.map((name) => [name.split('[')[0], getFieldLabel(form, name)]));
    return [...labels.values()].filter((label) => label !== null);
  }

  /** "street[1]" belongs to the field "street". */
  private labelOf({ field }: ServerMessage): string | null {
    return field ? getFieldLabel(this.formGroup(), field.split('[')[0]) : null;
  }

  private scrollToTop(): void {
    if (this.pageMessages().length || this.fieldLabels().length) {
      afterNextRender(() => this.host.closest('ion-content')?.scrollToTop?.(0), { injector: this.injector });
    }
  }
}
