import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { ringLength, TimerComponent } from './timer.component';

describe('the countdown', () => {
  beforeEach(() => vi.useFakeTimers({ now: new Date(2025, 0, 1) }));
  afterEach(() => vi.useRealTimers());

  const start = (validInSecs: number, showCountdownInSecs = 0) => {
    TestBed.configureTestingModule({ providers: [provideTranslateService({ lang: 'en' })] });
    const fixture = TestBed.createComponent(TimerComponent);
    const events: string[] = [];
    fixture.componentInstance.tlmCountdownStart.subscribe(() => events.push('last seconds'));
    fixture.componentInstance.tlmTimerComplete.subscribe(() => events.push('over'));
    fixture.componentRef.setInput('validInSecs', validInSecs);
    fixture.componentRef.setInput('showCountdownInSecs', showCountdownInSecs);
    fixture.detectChanges();
    const seconds = () => {
      fixture.detectChanges();
      return Number(fixture.nativeElement.textContent);
    };
    return { fixture, events, seconds };
  };

  it('announces its last seconds once and ends once', () => {
    const { fixture, events, seconds } = start(60, 10);
    expect(seconds()).toBe(60);
    vi.advanceTimersByTime(49_000);
    expect([seconds(), events]).toEqual([11, []]);
    vi.advanceTimersByTime(5000);
    expect([seconds(), events]).toEqual([6, ['last seconds']]);
    vi.advanceTimersByTime(60_000);
    expect([seconds(), events]).toEqual([0, ['last seconds', 'over']]);
    fixture.componentInstance.startTimer();
    vi.advanceTimersByTime(60_000);
    expect(events).toEqual(['last seconds', 'over', 'last seconds', 'over']);
  });

  it('follows the clock through a time in the background', () => {
    const { events, seconds } = start(30);
    vi.setSystemTime(Date.now() + 20_000);
    vi.advanceTimersToNextTimer();
    expect(seconds()).toBe(10);
    vi.setSystemTime(Date.now() + 20_000);
    vi.advanceTimersToNextTimer();
    expect([seconds(), events]).toEqual([0, ['last seconds', 'over']]);
  });

  it('drains its ring over the last stretch only', () => {
    expect([60, 10, 5, 1, 0].map((seconds) => ringLength(seconds, 10))).toEqual([1840, 283, 127, 3, 0]);
    expect(ringLength(5, 0)).toBe(283);
  });
});
