/*
 * Tests the frame of a step against the real flow state in a store, with router, navigation and
 * server replaced by stubs. Two steps share one name and differ only in their path parameter, so
 * two pages can be alive at once while the store's step index says whose turn it is. The tests
 * press buttons or send the browser's forward signal, then read what the page recorded. They check
 * mostly that a change of validity counts synchronously, before anything is rendered again.
 */
import { Component, Injectable, provideZonelessChangeDetection } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ActivatedRoute, Router } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { provideStore, State, Store } from '@ngxs/store';
import { BehaviorSubject, NEVER } from 'rxjs';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { KeyboardService } from '@app/device/keyboard/keyboard.service';
import { KeyboardState } from '@app/device/keyboard/keyboard.state';
import { BrowserButtons } from '@app/interaction/flow/browser-buttons';
import { FlowInitContext } from '@app/interaction/flow/flow.actions';
import { flowStates } from '@app/interaction/flow/flow.state';
import { flowDefaults, flowStep, type FlowStateModel } from '@app/interaction/flow/flow.types';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { PendingInput } from '../forms/binding/pending-input';
import { INTERSECTION_OBSERVER_PROVIDER } from '../page/view/visibility-change.directive';
import { FlowStepComponent } from './flow-step.component';

/**
 * Index 0 is home and index 1 is work. The equal name is the point: only the path parameter can
 * tell the two pages apart.
 */
const steps = ['home', 'work'].map((pathParam) =>
  flowStep('contact', { pathParam, actions: { main: { label: 'Next' }, top: { label: 'Skip' } } }),
);

@State<FlowStateModel>({ name: 'testFlow', defaults: flowDefaults({ name: '/test', flowSteps: steps }) })
@Injectable()
class TestFlowState {}

@Component({
  imports: [FlowStepComponent],
  template: `
    <tlm-flow-step
      name="contact"
      [canGoOn]="isValid$"
      (tlmMain)="presses.push('Next')"
      (tlmTop)="presses.push('Skip')"
    />
  `,
})
class ContactPage {
  /**
   * Replays its value to the frame on subscribing, so a page is valid from the start.
   */
  readonly isValid$ = new BehaviorSubject(true);
  readonly presses: string[] = [];
}

describe('The frame of a step', () => {
  // One object shared by all pages of a test. A frame reads its path parameter once, on creation,
  // so changing the url later leaves pages already open as they were.
  const route = { snapshot: { url: [] as { path: string }[] } };
  let store: Store;

  const open = async (pathParam: string): Promise<ComponentFixture<ContactPage>> => {
    // Has to be set before the component is created; the frame takes the second segment as its
    // path parameter.
    route.snapshot.url = [{ path: 'contact' }, { path: pathParam }];
    const fixture = TestBed.createComponent(ContactPage);
    await fixture.whenStable();
    return fixture;
  };
  // Looks the button up by its visible text. The cast hides a missing button, which then fails on
  // the first property read.
  const button = (page: ComponentFixture<ContactPage>, name: string) =>
    [...(page.nativeElement as HTMLElement).querySelectorAll('button')].find(
      ({ textContent }) => textContent.trim() === name,
    ) as HTMLButtonElement;
  // Moves the flow by rewriting only the step index in the store, without navigating, so both
  // pages stay alive.
  const goTo = (currentStepIndex: number) => {
    const { flow, ...others } = store.snapshot();
    store.reset({ ...others, flow: { ...flow, testFlow: { ...flow.testFlow, currentStepIndex } } });
  };

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideZonelessChangeDetection(),
        provideStore([LoadingState, KeyboardState, ...flowStates([TestFlowState])]),
        provideTranslateService({ lang: 'en' }),
        { provide: ActivatedRoute, useValue: route },
        { provide: INTERSECTION_OBSERVER_PROVIDER, useValue: () => ({ observe: vi.fn(), unobserve: vi.fn() }) },
        { provide: KeyboardService, useValue: {} },
        { provide: NavigationService, useValue: { isMoving: false } },
        { provide: Router, useValue: { events: NEVER } },
        { provide: WebApiService, useValue: {} },
      ],
    });
    store = TestBed.inject(Store);
    // Comes before any page is opened, since a frame looks its step up in the current flow.
    store.dispatch(new FlowInitContext('testFlow'));
  });

  it('hears of a press at once that what was typed last is wrong', async () => {
    const page = await open('home');
    const { isValid$, presses } = page.componentInstance;
    // Stands in for a field whose last input is not yet written: the press itself writes it
    // through and thereby turns the page invalid.
    const forget = TestBed.inject(PendingInput).register({ writeThrough: () => isValid$.next(false) });
    expect(button(page, 'Next').disabled).toBe(false);
    // The button is still enabled when clicked. The write sets the main action to disabled within
    // the same call, so the page is not asked.
    button(page, 'Next').click();
    expect(presses).toEqual([]);
    await page.whenStable();
    // The rendered button follows only after the page has settled.
    expect(button(page, 'Next').disabled).toBe(true);

    // From here on a press writes nothing through. Skip works although the page is invalid,
    // because validity sets the state of the main action only.
    forget();
    button(page, 'Skip').click();
    expect(presses).toEqual(['Skip']);
  });

  it('lets a page beneath say what it wants, and heeds it once its step is the current one again', async () => {
    const [home, work] = [await open('home'), await open('work')];
    const forward = () => TestBed.inject(BrowserButtons).forward$.next();
    // Work is not the current step, so its false is kept but not written to the store, and the
    // shared button of home stays enabled.
    work.componentInstance.isValid$.next(false);
    await home.whenStable();
    expect(button(home, 'Next').disabled).toBe(false);
    // Both frames listen to this signal, yet only the page of the current step may act on it.
    forward();
    expect([home, work].map((page) => page.componentInstance.presses)).toEqual([['Next'], []]);

    // Becoming current combines with the last validity heard from work, so the earlier false takes
    // effect now.
    goTo(1);
    await work.whenStable();
    expect(button(work, 'Next').disabled).toBe(true);
    // Does nothing, as the main action is disabled. After the switch to true the next signal
    // counts at once, with no wait for rendering between, which makes exactly one press for work.
    forward();
    work.componentInstance.isValid$.next(true);
    forward();
    expect([home, work].map((page) => page.componentInstance.presses)).toEqual([['Next'], ['Next']]);
  });
});
