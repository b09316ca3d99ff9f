import { Injectable, provideZonelessChangeDetection } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Action, Actions, provideStore, State, Store, type StateContext } from '@ngxs/store';
import { defer, firstValueFrom, NEVER, type Observable, of, Subject, throwError } from 'rxjs';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { requestOvertaken } from '@app/server/errors/silent-failures';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { KeyboardService } from '@app/device/keyboard/keyboard.service';
import { KeyboardState } from '@app/device/keyboard/keyboard.state';
import { LoadingState } from '../loading/loading.state';
import { NavigationService } from '../navigation/navigation.service';
import { BaseFlowStepsState } from './base-flow-steps.state';
import { BaseFlowState } from './base-flow.state';
import { FlowExit, FlowExitWithConfirmation, FlowInitContext } from './flow.actions';
import { FlowFacade } from './flow.facade';
import { getCurrentFlow, getCurrentFlowName, getProgressValue, getStepState } from './flow.selectors';
import { flowStates } from './flow.state';
import {
  flowDefaults,
  type FlowNextPayload,
  type FlowStateModel,
  type FlowStep,
  type FlowStepsStateModel,
  type SetCurrentStepPayload,
} from './flow.types';

class Start {
  static readonly type = '[Test] Start';
  constructor(readonly addOptions = true) {}
}
class Enter {
  static readonly type = '[Test] Enter';
  constructor(readonly payload: SetCurrentStepPayload) {}
}
class Next {
  static readonly type = '[Test] Next';
  constructor(readonly payload?: FlowNextPayload) {}
}
class Back {
  static readonly type = '[Test] Back';
}
class LoadFirst {
  static readonly type = '[Test] Load First';
}
class LoadSecond {
  static readonly type = '[Test] Load Second';
}

/** What the test changes about the wizard while it runs. */
const world = {
  skips: true,
  failure: undefined as Error | undefined,
  forgetsToReturn: false,
  preparation: of(undefined) as Observable<unknown>,
};

const step = (name: string, own: Partial<FlowStep> = {}): FlowStep => ({
  name,
  canGoBack: true,
  canQuit: true,
  ignoreQuitAlert: false,
  ...own,
});

@State<FlowStepsStateModel>({
  name: 'testFlowSteps',
  defaults: {
    setCurrentStepAction: Enter,
    nextAction: Next,
    steps: [
      step('start'),
      step('first', { resolverAction: LoadFirst, shouldSkip: () => world.skips }),
      step('second', { resolverAction: LoadSecond, shouldSkip: () => world.skips }),
      step('third', { actions: { main: { label: 'Third' } } }),
      step('last', { shouldSkip: true }),
    ],
  },
})
@Injectable()
class TestFlowStepsState extends BaseFlowStepsState {
  @Action(Next)
  next(context: StateContext<FlowStepsStateModel>, { payload }: Next) {
    return this.doNext(context, payload);
  }

  @Action([LoadFirst, LoadSecond])
  load() {
    return world.failure ? throwError(() => world.failure) : world.preparation;
  }
}

@State<FlowStateModel>({
  name: 'testFlow',
  defaults: flowDefaults({
    name: '/test',
    exitPath: ['/origin?plan=1'],
    setCurrentStepAction: Enter,
    nextAction: Next,
    backAction: Back,
    quitAlert: { id: 'quit', message: 'Quit?', actions: [] },
  }),
})
@Injectable()
class TestFlowState extends BaseFlowState {
  @Action(Start)
  start(context: StateContext<FlowStateModel>, { addOptions }: Start) {
    return this.setFlowContext(context, TestFlowStepsState, addOptions);
  }
  @Action(Enter)
  enter(context: StateContext<FlowStateModel>, { payload }: Enter) {
    const entered = this.setCurrentStep(context, payload);
    return world.forgetsToReturn ? undefined : entered;
  }
  @Action(Next)
  next(context: StateContext<FlowStateModel>, { payload }: Next) {
    return payload ? undefined : this.doNext(context);
  }
  @Action(Back)
  back(context: StateContext<FlowStateModel>) {
    return this.doBack(context);
  }
  protected initFlow(context: StateContext<FlowStateModel>) {
    return context.dispatch(new Enter({ path: 'start', state: { canGoBack: false } }));
  }
}

@State<FlowStateModel>({ name: 'otherFlow', defaults: flowDefaults({ name: '/other' }) })
@Injectable()
class OtherFlowState {}

/** A stack of pages that opens at once, unless the test holds a navigation back. */
class TestPages {
  readonly opened: string[] = ['/origin'];
  failure?: Error;
  /** By one of the browser's own buttons. */
  isCutOff = false;
  held?: Promise<void>;

  get url(): string {
    return this.opened.at(-1) as string;
  }
  async navigateForward(url: string) {
    await this.held;
    if (this.failure) {
      throw this.failure;
    }
    if (!this.isCutOff) {
      this.opened.push(url);
    }
    return !this.isCutOff;
  }
  async navigateRoot(url: string) {
    await this.held;
    this.opened.splice(0, Infinity, url);
  }
  isSteppingBack = false;
  async stepBack() {
    this.isSteppingBack = true;
    await this.held;
    this.isSteppingBack = false;
    this.opened.pop();
  }
  readonly events = NEVER;
  currentNavigation = () => null;
}

describe('A wizard', () => {
  let store: Store;
  let facade: FlowFacade;
  let pages: TestPages;
  let calls: string[];
  let dispatched: object[];

  const run = (action: object) => firstValueFrom(store.dispatch(action), { defaultValue: undefined });
  const wizard = () => store.selectSnapshot(getCurrentFlow);
  const currentStep = () => wizard()?.flowSteps[wizard()!.currentStepIndex].name;
  const loads = () => dispatched.filter((action) => action instanceof LoadFirst || action instanceof LoadSecond);

  beforeEach(async () => {
    Object.assign(world, { skips: true, failure: undefined, forgetsToReturn: false, preparation: of(undefined) });
    pages = new TestPages();
    calls = [];
    dispatched = [];
    TestBed.configureTestingModule({
      providers: [
        provideZonelessChangeDetection(),
        provideStore(
          [LoadingState, KeyboardState, ...flowStates([TestFlowState, OtherFlowState]), TestFlowStepsState],
          { developmentMode: true },
        ),
        { provide: NavigationService, useValue: pages },
        { provide: Router, useValue: pages },
        { provide: KeyboardService, useValue: {} },
        {
          provide: WebApiService,
          useValue: { get: (controller: string, action: string) => of(calls.push(`${controller}/${action}`)) },
        },
      ],
    });
    store = TestBed.inject(Store);
    facade = TestBed.inject(FlowFacade);
    await run([new FlowInitContext('testFlow'), new Start()]);
    TestBed.inject(Actions).subscribe(({ action, status }) => {
      if (status === 'DISPATCHED') {
        dispatched.push(action);
      }
    });
  });

  it('passes over a run of steps, preparing each of them in order', async () => {
    await run(new Next());
    expect(loads().map((action) => action.constructor)).toEqual([LoadFirst, LoadSecond]);
    expect(pages.opened).toEqual(['/origin', '/test/start', '/test/third']);
    expect(store.selectSnapshot(getStepState('third'))?.actions?.main?.label).toBe('Third');
    expect(store.selectSnapshot(getProgressValue('third'))).toBe(0.8);
    await run(new Next());
    expect(currentStep()).toBe('third');
  });

  it('follows the newest press once an earlier one has passed over a step', async () => {
    const [earlier, newer] = [new Subject<void>(), new Subject<void>()];
    const answers: Observable<unknown>[] = [of(undefined), earlier, newer];
    world.preparation = defer(() => answers.shift() ?? of(undefined));
    const presses = [run(new Next()), run(new Next())];
    earlier.next();
    earlier.complete();
    await presses[0];
    expect(pages.url).toBe('/test/start');
    newer.next();
    newer.complete();
    await presses[1];
    expect(pages.url).toBe('/test/third');
  });

  it('stays where it is when the next step cannot be prepared', async () => {
    world.failure = new Error('refused');
    await expect(run(new Next())).rejects.toBe(world.failure);
    expect(currentStep()).toBe('start');
    expect(pages.url).toBe('/test/start');
  });

  it.each([
    ['gone back', () => facade.back(), '/test/start'],
    ['quit', () => run(new FlowExit()), '/origin?plan=1'],
  ] as const)('does not open a step for somebody who has %s meanwhile', async (_, leave, address) => {
    world.skips = false;
    await run(new Next());
    const preparation = new Subject<void>();
    world.preparation = preparation;
    const move = run(new Next());
    await leave();
    await vi.waitFor(() => expect(pages.url).toBe(address));
    await vi.waitFor(() => expect(currentStep()).not.toBe('first'));
    preparation.next();
    preparation.complete();
    await move;
    expect(pages.url).toBe(address);
  });

  it('does not open a step for somebody who is on the way back', async () => {
    world.skips = false;
    await run(new Next());
    const preparation = new Subject<void>();
    world.preparation = preparation;
    const move = run(new Next());
    let arrive = () => undefined as void;
    pages.held = new Promise<void>((resolve) => (arrive = resolve));
    await facade.back();
    preparation.next();
    preparation.complete();
    arrive();
    await move;
    await vi.waitFor(() => expect(currentStep()).toBe('start'));
    expect(pages.opened).toEqual(['/origin', '/test/start']);
  });

  it('stays where it is when the next page cannot be loaded', async () => {
    pages.failure = new Error('offline');
    await expect(run(new Next())).rejects.toBe(pages.failure);
    expect(currentStep()).toBe('start');
    pages.failure = undefined;
    pages.isCutOff = true;
    await expect(run(new Next())).rejects.toBe(requestOvertaken);
    expect(currentStep()).toBe('start');
  });

  it('takes a second press while a page opens for the same move', async () => {
    world.skips = false;
    let open = () => undefined as void;
    pages.held = new Promise<void>((resolve) => (open = resolve));
    const moves = [run(new Next()), run(new Next())];
    open();
    await Promise.all(moves);
    expect(currentStep()).toBe('first');
  });

  it('goes on although its handler does not wait for the page that it opens', async () => {
    world.forgetsToReturn = true;
    await run(new Next());
    await vi.waitFor(() => expect(pages.url).toBe('/test/third'));
    await vi.waitFor(async () => {
      await run(new Next());
      expect(dispatched.filter((action) => action instanceof Next && action.payload?.step === 'last')).toHaveLength(1);
    });
  });

  it('goes back to the page beneath without opening it anew', async () => {
    await run(new Next());
    await facade.back();
    await vi.waitFor(() => expect(currentStep()).toBe('start'));
    expect(pages.opened).toEqual(['/origin', '/test/start']);
    await facade.validateAndGoBack();
    expect(currentStep()).toBe('start');
  });

  it('finds a repeated step by what tells it from its namesakes', async () => {
    const repeated = ['1', '2'].map((pathParam) => step('third', { pathParam }));
    store.reset({
      ...store.snapshot(),
      flow: { ...store.snapshot().flow, testFlow: { ...wizard(), flowSteps: [step('start'), ...repeated] } },
    });
    await run(new Next());
    await run(new Next());
    expect(pages.url).toBe('/test/third/2');
    let presses = 0;
    const press = (pathParam: string) =>
      facade.runAction(step('third', { pathParam, actions: { main: {} } }), 'main', () => presses++);
    press('1');
    expect(presses).toBe(0);
    press('2');
    expect(presses).toBe(1);
    await facade.back();
    await vi.waitFor(() => expect(wizard()?.currentStepIndex).toBe(1));
  });

  it('tells the server and returns to where it was opened, once, then opens what lies ahead', async () => {
    await facade.exit({ forwardPaths: ['/accounts', '/accounts/new'] });
    await facade.exit();
    await vi.waitFor(() => expect(store.selectSnapshot(getCurrentFlowName)).toBeNull());
    expect(pages.opened).toEqual(['/origin?plan=1', '/accounts', '/accounts/new']);
    expect(calls).toEqual(['wizard/cancel', 'wizard/cancel']);
  });

  it('runs on while the page to which it returns cannot be opened', async () => {
    pages.navigateRoot = async () => undefined;
    await run(new FlowExit());
    expect(currentStep()).toBe('start');
  });

  it('leaves a wizard alone that was started while it was being left', async () => {
    const left = run(new FlowExit());
    await run(new FlowInitContext('otherFlow'));
    await left;
    expect(store.selectSnapshot(getCurrentFlowName)).toBe('otherFlow');
  });

  it('opens no step for an answer that comes while it is being left or later', async () => {
    let open = () => undefined as void;
    pages.held = new Promise<void>((resolve) => (open = resolve));
    const moves = [run(new FlowExit()), run(new Next({ step: 'third' }))];
    open();
    await Promise.all(moves);
    await run(new Next({ step: 'third' }));
    await run(new FlowInitContext('otherFlow'));
    await run(new Next({ step: 'third' }));
    expect(pages.opened).toEqual(['/origin?plan=1']);
  });

  it('opens no step for an answer to the same wizard before it was started again', async () => {
    const answer = new Subject<void>();
    Object.assign(world, { skips: false, preparation: answer });
    const move = run(new Next());
    await run(new FlowExit());
    await run([new FlowInitContext('testFlow'), new Start()]);
    answer.next();
    answer.complete();
    await move;
    expect(pages.opened).toEqual(['/origin?plan=1', '/test/start']);
  });

  it('has nothing to leave and nothing to ask when none is running', async () => {
    await run(new FlowExit());
    const before = [...pages.opened];
    await run([new FlowExit(), new FlowExitWithConfirmation({ message: 'Quit?' })]);
    expect(pages.opened).toEqual(before);
    expect(dispatched.some((action) => action instanceof AlertQueue)).toBe(false);
  });
});
