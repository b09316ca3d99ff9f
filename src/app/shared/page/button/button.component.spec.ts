import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject } from 'rxjs';
import type { ButtonState } from '@app/base/enums/button';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { ButtonComponent } from './button.component';
import { LoadableDirective } from './loadable.directive';

@Component({
  imports: [ButtonComponent, LoadableDirective],
  template: `
    <div (click)="rowTaps = rowTaps + 1">
      <tlm-button tlmLoadable [name]="name()" [state]="state()" (tlmClick)="clicks = clicks + 1">Submit</tlm-button>
      @if (hasSheet()) {
        <tlm-button tlmLoadable [name]="sheetButton()">Done</tlm-button>
      }
    </div>
  `,
})
class Host {
  readonly name = signal<string | undefined>('submit');
  readonly state = signal<ButtonState>('enabled');
  readonly hasSheet = signal(false);
  readonly sheetButton = signal('done');
  clicks = 0;
  rowTaps = 0;
}

describe('a button', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  const create = () => {
    const stopLoading = vi.fn();
    const loadingInfo$ = new BehaviorSubject<{ isLoading: boolean; target?: string | null }>({ isLoading: false });
    TestBed.configureTestingModule({
      providers: [{ provide: LoadingService, useValue: { loadingInfo$, stopLoading } }],
    });
    const fixture = TestBed.createComponent(Host);
    fixture.detectChanges();
    const button: HTMLButtonElement = fixture.nativeElement.querySelector('button');
    const tapAfter = (...pauses: number[]): void => {
      for (const pause of pauses) {
        vi.advanceTimersByTime(pause);
        button.click();
      }
      vi.advanceTimersByTime(1000);
    };
    return { fixture, host: fixture.componentInstance, loadingInfo$, stopLoading, tapAfter };
  };

  it('is pressed at once, which the row around it does not feel', () => {
    const { fixture, host } = create();
    fixture.nativeElement.querySelector('button').click();
    expect(host.clicks).toBe(1);
    expect(host.rowTaps).toBe(0);
  });

  it('takes no taps while it is disabled or shows a loading', () => {
    const { fixture, host, loadingInfo$, tapAfter } = create();
    host.state.set('disabled');
    fixture.detectChanges();
    tapAfter(0);
    host.state.set('enabled');
    loadingInfo$.next({ isLoading: true, target: 'submit' });
    fixture.detectChanges();
    tapAfter(0);
    expect(host.clicks).toBe(0);

    loadingInfo$.next({ isLoading: true, target: 'another' });
    fixture.detectChanges();
    tapAfter(0);
    expect(host.clicks).toBe(1);
  });

  it('without a name shows no loading, not even that of the whole screen', () => {
    const { fixture, host, loadingInfo$ } = create();
    host.name.set(undefined);
    loadingInfo$.next({ isLoading: true });
    fixture.detectChanges();
    expect(fixture.nativeElement.querySelector('tlm-button').className).not.toContain('loading');
  });

  it.each([
    ['done', 'done', 1],
    ['done', 'another', 0],
    // The main buttons of a wizard's pages have one name, and the page beneath may be loading already.
    ['submit', 'submit', 0],
  ])('called %s takes the loading of %s along when it goes: %i times', (name, target, times) => {
    const { fixture, host, loadingInfo$, stopLoading } = create();
    host.sheetButton.set(name);
    host.hasSheet.set(true);
    loadingInfo$.next({ isLoading: true, target });
    fixture.detectChanges();
    host.hasSheet.set(false);
    fixture.detectChanges();
    expect(stopLoading).toHaveBeenCalledTimes(times);
  });
});
