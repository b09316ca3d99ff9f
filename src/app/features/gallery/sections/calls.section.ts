/*
 * Sends calls to the server and shows in one line how they ended. The two save buttons make a
 * single call each and pass it to a shared method that writes the outcome, while the mass run
 * keeps its own counters and writes a summary once the last call is done. Both ways use the same
 * error handler, with its alert option switched off for the mass run.
 */
import { ChangeDetectionStrategy, Component, inject, type OnDestroy, signal } from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngxs/store';
import { finalize, from, lastValueFrom, mergeMap, range, type Observable } from 'rxjs';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import type { ServerError } from '@app/server/web-api/server-exception';
import { WebApi } from '@app/server/web-api/web-api';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { FormFacade } from '@app/shared/forms/form.facade';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { FieldFormControl } from '@app/shared/forms/model';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';

const manyCalls = 10_000;
/**
 * Upper limit of unfinished calls; the other indexes wait inside mergeMap until one ends.
 */
const callsAtOnce = 6;

/** Calls of a signed-in participant and how they end. */
@Component({
  selector: 'tlm-calls-section',
  imports: [BannerContainerComponent, ButtonComponent, InlineFieldErrorComponent, InputComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-banner-container [formGroup]="form" />
    <form [formGroup]="form">
      <tlm-input name="currency" label="Currency" />
      <tlm-inline-field-error [control]="form.controls.currency" />
    </form>
    <tlm-button (tlmClick)="save()">Save</tlm-button>
    <tlm-button kind="manager" (tlmClick)="saveAndCancel()">Save and cancel</tlm-button>
    <tlm-button kind="manager" (tlmClick)="callOften()">Call 10,000 times</tlm-button>
    <p class="P2">Last: {{ outcome() }}</p>
  `,
})
export class CallsSection implements OnDestroy {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);
  private readonly facade = inject(FormFacade);

  protected readonly form = new FormGroup({ currency: new FieldFormControl('', 'currency', 'Currency') });
  protected readonly outcome = signal('none');

  ngOnDestroy(): void {
    this.facade.clearAllExceptions();
  }

  protected save(): void {
    this.follow(this.webApi.post('preferences', 'save', { userPreferences: [] }));
  }

  protected saveAndCancel(): void {
    const call = WebApi.post('preferences', 'save', { userPreferences: [] });
    // Followed before it is cancelled, so 'waiting' is set first and the end of the cancelled call
    // can still replace it. The cancel has to go to the call itself, as unsubscribing from an
    // observable made of a promise would not stop it.
    this.follow(from(call));
    call.cancel();
  }

  /** Every tenth call asks a service that tests make fail. */
  protected async callOften(): Promise<void> {
    const count = { answered: 0, failed: 0, waiting: 0 };
    const call = (index: number): Promise<unknown> => {
      // The indexes 0, 10, 20 and so on leave no remainder and take the second pair: 1,000 of the
      // 10,000 calls.
      const [controller, action] = index % 10 ? ['globalization', 'countries?en'] : ['callCenter', 'get'];
      count.waiting++;
      // finalize runs on success and on failure alike, so the waiting count falls once for each
      // call that ends.
      const answer$ = this.webApi.get(controller, action).pipe(
        handleRequestErrors(this.store, { displayAlert: false }),
        finalize(() => count.waiting--),
      );
      // Failures are counted and not passed on: a rejected promise would end the mergeMap and with
      // it the whole run. A call that completes without a value counts as failed, since
      // lastValueFrom then rejects.
      return lastValueFrom(answer$).then(
        () => count.answered++,
        () => count.failed++,
      );
    };
    this.outcome.set('waiting');
    await lastValueFrom(range(0, manyCalls).pipe(mergeMap(call, callsAtOnce)));
    // With all calls ended, answered and failed add up to 10,000 and waiting is back at 0.
    this.outcome.set(`${count.answered} answered, ${count.failed} failed, ${count.waiting} waiting`);
  }

  private follow(call: Observable<unknown>): void {
    this.outcome.set('waiting');
    call.pipe(handleRequestErrors(this.store)).subscribe({
      next: () => this.outcome.set('answered'),
      error: ({ StatusCode }: ServerError) => this.outcome.set(`failed with ${StatusCode}`),
    });
  }
}
