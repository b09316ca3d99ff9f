import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { INTERSECTION_OBSERVER_PROVIDER, VisibilityChangeDirective } from './visibility-change.directive';

@Component({
  imports: [VisibilityChangeDirective],
  template: `
    <header #header></header>
    @if (isShown()) {
      <i tlmVisibilityChange [intersectionElementToStyle]="header" [intersectionToggleClasses]="classes()"></i>
    }
  `,
})
class Host {
  readonly isShown = signal(true);
  readonly classes = signal(['no-separator']);
}

describe('a marker', () => {
  const createObserver = vi.fn(() => ({ observe: vi.fn(), unobserve: vi.fn() }));
  beforeEach(() => {
    createObserver.mockClear();
    TestBed.configureTestingModule({
      providers: [{ provide: INTERSECTION_OBSERVER_PROVIDER, useValue: createObserver }],
    });
  });

  it('styles the header while it is in view and leaves nothing behind', () => {
    const fixture = TestBed.createComponent(Host);
    fixture.detectChanges();
    const [report] = createObserver.mock.calls[0] as unknown as [(entries: { isIntersecting: boolean }[]) => void];
    const header: HTMLElement = fixture.nativeElement.querySelector('header');
    const classAfter = (isIntersecting: boolean): string => {
      report([{ isIntersecting }]);
      return header.className;
    };
    expect([true, false, false, true, true, true].map(classAfter)).toEqual([
      'no-separator',
      '',
      '',
      'no-separator',
      '',
      'no-separator',
    ]);
    fixture.componentInstance.isShown.set(false);
    fixture.detectChanges();
    expect(header.className).toBe('');
  });

  it('without classes watches nothing', () => {
    const fixture = TestBed.createComponent(Host);
    fixture.componentInstance.classes.set([]);
    fixture.detectChanges();
    expect(createObserver).not.toHaveBeenCalled();
  });
});
