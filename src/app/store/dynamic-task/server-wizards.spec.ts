/*
 * Plays both wizards that the server leads, the dynamic task and the flexible form, through a real
 * store with their states, facades and flows. Only the edges are replaced: a queue gives the
 * server's answers in order, and a stack of addresses stands for navigation and router. Each test
 * queues its answers before the action that uses them up, then compares the requests sent, the
 * page on top and the actions dispatched. Everything is built anew before each test, and each
 * group has a start and a choose of its own.
 */
import { provideZonelessChangeDetection } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Actions, provideStore, Store } from '@ngxs/store';
import { firstValueFrom, NEVER, of, Subject, throwError } from 'rxjs';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { AuthDoLogout } from '@app/server/actions/auth.actions';
import { SymbolicLinksHandleExternalLinkRequest } from '@app/server/actions/symbolic-links.actions';
import { alreadyRunning } from '@app/server/errors/silent-failures';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { KeyboardService } from '@app/device/keyboard/keyboard.service';
import { FlowExit } from '@app/interaction/flow/flow.actions';
import { getCurrentFlow, getCurrentFlowName } from '@app/interaction/flow/flow.selectors';
import { flowStates } from '@app/interaction/flow/flow.state';
import { fromStepAddress } from '@app/interaction/flow/step-address';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import type { DynamicFormData } from '@app/interaction/server-form';
import { FlexFormsFlowStepsState } from '../flex-forms/flex-forms-flow-steps.state';
import { FlexFormsFlowState, FlowFlexFormsBack } from '../flex-forms/flex-forms-flow.state';
import {
  FlexFormsCloseFlexFormsFlow,
  FlexFormsExecuteFlexFormsOutcome,
  FlexFormsGetFlexFormsSteps,
} from '../flex-forms/flex-forms.actions';
import { FlexFormsFacade } from '../flex-forms/flex-forms.facade';
import { getStepBodyTemplate, getStepFooterTemplate, getStepHeaderTemplate } from '../flex-forms/flex-forms.selectors';
import { FlexFormsState } from '../flex-forms/flex-forms.state';
import { FlowDynamicFlowCompleted, FlowDynamicTasksBack, FlowDynamicTasksNextStep } from './dynamic-task-flow.actions';
import {
  DynamicTaskExecuteOutcome,
  DynamicTaskExecuteOutcomeWithConfirmation,
  DynamicTaskGetDynamicTaskSteps,
} from './dynamic-task.actions';
import { DynamicTaskFacade } from './dynamic-task.facade';
import { DynamicTaskState } from './dynamic-task.state';
import { getStepOutcomes, getStepTitle } from './dynamic-tasks.selectors';
import { DynamicTasksState } from './dynamic-tasks.state';
import type { StepDetails, StepOutcome } from './server-step';

/** A stack of pages that opens at once. */
class TestPages {
  /**
   * The last entry is the page on view; a flow starts from /origin.
   */
  readonly opened: string[] = ['/origin'];
  /**
   * The same object also serves as the router, whose events stay silent here.
   */
  readonly events = NEVER;

  get url(): string {
    return this.opened.at(-1) as string;
  }
  async navigateForward(url: string) {
    this.opened.push(url);
    return true;
  }
  async navigateRoot(url: string) {
    // Replaces the whole stack, so leaving a flow shows as a single entry.
    this.opened.splice(0, Infinity, url);
  }
  async stepBack() {
    this.opened.pop();
  }
  currentNavigation = () => null;
}

/**
 * Names no action, so it goes to the action of its step, such as step1, while the other brings its
 * own.
 */
const submit: StepOutcome = { type: 'SUBMIT', description: 'Submit' };
const other: StepOutcome = { type: 'OTHER', action: 'own' };

let store: Store;
let pages: TestPages;
let dispatched: object[];
let posts: { action: string; payload: unknown }[];
/** The server's answers in their order; an error is thrown. */
let answers: unknown[];

/**
 * A dispatch may complete without a value, which would reject firstValueFrom if there were no
 * default.
 */
const run = (action: object) => firstValueFrom(store.dispatch(action), { defaultValue: undefined });
const steps = () => store.selectSnapshot(getCurrentFlow)?.flowSteps;
/**
 * Undoes the escaping of step names, so that expectations can be written with the plain title.
 */
const shown = () => fromStepAddress(pages.url);
const sent = () => posts.map(({ action }) => action);
const hasDispatched = (kind: new (...args: never[]) => object) => dispatched.some((action) => action instanceof kind);

beforeEach(() => {
  pages = new TestPages();
  [dispatched, posts, answers] = [[], [], []];
  TestBed.configureTestingModule({
    providers: [
      provideZonelessChangeDetection(),
      provideStore(
        [
          ...flowStates([DynamicTaskState, FlexFormsFlowState]),
          DynamicTasksState,
          LoadingState,
          FlexFormsState,
          FlexFormsFlowStepsState,
        ],
        { developmentMode: true },
      ),
      { provide: NavigationService, useValue: pages },
      { provide: Router, useValue: pages },
      { provide: KeyboardService, useValue: {} },
      {
        provide: WebApiService,
        useValue: {
          get: () => of(undefined),
          post: (_: string, action: string, payload: unknown) => {
            posts.push({ action, payload });
            // An empty queue answers with undefined, which a task treats like an answer without
            // details.
            const answer = answers.shift();
            // A subject lets a test hold an answer back and do something else while the request is
            // under way.
            if (answer instanceof Subject) {
              return answer;
            }
            return answer instanceof Error ? throwError(() => answer) : of(answer);
          },
        },
      },
    ],
  });
  store = TestBed.inject(Store);
  // Each action is reported again when it ends; counting the dispatched status alone lists it
  // once.
  TestBed.inject(Actions).subscribe(({ action, status }) => status === 'DISPATCHED' && dispatched.push(action));
});

describe('a task of the server', () => {
  const start = async (titles: (string | null)[], step: StepDetails, ...more: StepDetails[]) => {
    const stepsDescription = titles.map((text, index) => ({ text, action: `step${index + 1}` }));
    // The flow id comes first, so a test could replace it through the step. The further answers
    // wait in the queue for the outcomes that follow.
    answers.push({ stepsDescription, step: { flowId: 'f', ...step } }, ...more);
    await run(
      new DynamicTaskGetDynamicTaskSteps({ type: 'task', id: 7, source: 'LIBRARY', exitTo: '/from', args: {} }),
    );
    // The flow takes its pages from the loaded steps, so it starts after the action has completed.
    TestBed.inject(DynamicTaskFacade).initDynamicTaskFlow();
    // Either a page was pushed or the root was replaced. Leaving at once keeps the length at 1 but
    // changes the address, hence both conditions.
    await vi.waitFor(() => expect(pages.opened.length === 1 && pages.url === '/origin').toBe(false));
  };
  const choose = (name: string, outcome: StepOutcome) =>
    run(new DynamicTaskExecuteOutcome({ name, outcome, data: {}, navigateToNextStep: true }));

  it('goes from page to page as the server answers, whatever the titles', async () => {
    // The third title repeats the second and the fourth is missing: the names become A/B?,
    // Details, Details 3 and confirmation.
    await start(['A/B?', 'Details', 'Details', null], { outcomes: [submit] }, {}, { outcomes: [other] }, {});
    expect(posts[0].payload).toEqual({ type: 'task', id: 7, source: 'LIBRARY' });
    expect(steps()?.map(({ canGoBack, canQuit, showProgressBar }) => [canGoBack, canQuit, showProgressBar])).toEqual([
      [false, true, true],
      [true, true, true],
      [true, true, true],
      [false, false, false],
    ]);
    expect(shown()).toBe('/dynamic-task/A/B?');
    await choose('A/B?', submit);
    // The outcome has no action, so the description of the first step supplies step1.
    expect(posts[1]).toEqual({ action: 'step1', payload: { type: 'SUBMIT', flowId: 'f', data: {} } });
    await vi.waitFor(() => expect(shown()).toBe('/dynamic-task/Details'));
    await choose('Details', submit);
    await vi.waitFor(() => expect(shown()).toBe('/dynamic-task/Details 3'));
    // The number belongs to the name alone; the title on view stays as the server sent it.
    expect(store.selectSnapshot(getStepTitle('Details 3'))).toBe('Details');

    await run(new FlowDynamicTasksBack());
    expect(shown()).toBe('/dynamic-task/Details');
    expect(store.selectSnapshot(DynamicTaskState.getCurrentStep)?.index).toBe(1);
    // Put in front, because the empty answer for the closing step is still waiting in the queue.
    answers.unshift({ outcomes: [other] });
    await choose('Details', submit);
    // The answer filled the third of four steps, so the task is not complete yet.
    expect(hasDispatched(FlowDynamicFlowCompleted)).toBe(false);
    await choose('Details 3', other);
    expect(sent().at(-1)).toBe('own');
    await vi.waitFor(() => expect(shown()).toBe('/dynamic-task/confirmation'));
    expect(hasDispatched(FlowDynamicFlowCompleted)).toBe(true);
  });

  it('passes over what the server does not want to be shown, in one move', async () => {
    // The type picks the second outcome; with true it would be the first, and own would be sent
    // instead of step1.
    const passed = { outcomes: [other, submit], fastForward: 'SUBMIT' };
    await start(['One', 'Two', 'Three', 'Four', 'End'], passed, { outcomes: [submit] });
    expect(sent()).toEqual(['init', 'step1']);
    expect(shown()).toBe('/dynamic-task/Two');
    // Three sends its first outcome to own, Four sends to step4, and the empty answer is for the
    // closing step.
    answers.push({ outcomes: [other], fastForward: true }, { outcomes: [submit], fastForward: true }, {});
    await choose('Two', submit);
    expect(sent().slice(2)).toEqual(['step2', 'own', 'step4']);
    await vi.waitFor(() => expect(shown()).toBe('/dynamic-task/confirmation'));
    // Passing over One at the start navigates nowhere, and Three and Four are passed over before
    // any navigation, which leaves the one move to the end.
    expect(dispatched.filter((action) => action instanceof FlowDynamicTasksNextStep)).toHaveLength(1);
  });

  it('sends an outcome once while the steps behind it are passed over', async () => {
    await start(['One', 'Two', 'End'], { outcomes: [submit] });
    const passedOver = new Subject<StepDetails>();
    // The first answer makes Two pass itself over; the request for Two then hangs on the subject,
    // so the call for One is still running.
    answers.push({ outcomes: [submit], fastForward: true }, passedOver);
    const first = choose('One', submit);
    // The expectation is attached at once, because the rejection comes while the first call is
    // still waiting.
    const second = expect(choose('One', submit)).rejects.toBe(alreadyRunning);
    passedOver.next({});
    await Promise.all([first, second]);
    // Here step1 appears once although it was chosen twice; step2 comes from the step passed over.
    expect(sent()).toEqual(['init', 'step1', 'step2']);
    await vi.waitFor(() => expect(shown()).toBe('/dynamic-task/confirmation'));
  });

  it('opens no page for somebody who has gone back meanwhile, except the closing one', async () => {
    await start(['One', 'Two', 'Three', 'Four', 'End'], { outcomes: [submit] }, { outcomes: [submit] });
    await choose('One', submit);
    // Chooses on Two and goes back to One before the answer arrives. That answer passes over
    // Three, so the next of the queue belongs to Four.
    const goBackDuring = async (...more: StepDetails[]) => {
      const answer = new Subject<StepDetails>();
      answers.push(answer, ...more);
      // Not awaited yet, as it cannot end before the answer is released below.
      const move = choose('Two', submit);
      await run(new FlowDynamicTasksBack());
      answer.next({ outcomes: [submit], fastForward: true });
      answer.complete();
      await move;
    };
    await goBackDuring({ outcomes: [submit] });
    // Four would be next, but Two had asked for it and is no longer on view.
    expect(shown()).toBe('/dynamic-task/One');
    answers.push({ outcomes: [submit] });
    await choose('One', submit);
    expect(shown()).toBe('/dynamic-task/Two');
    // This time Four is passed over as well, and the chain ends at the closing page, which opens
    // regardless of the way back.
    await goBackDuring({ outcomes: [submit], fastForward: true }, {});
    await vi.waitFor(() => expect(shown()).toBe('/dynamic-task/confirmation'));
  });

  it('finds the one page that is left of several, and leaves when there is none', async () => {
    // With One passed over, the closing step is the first page that the flow can show.
    await start(['One', 'End'], { outcomes: [submit], fastForward: true }, {});
    expect(shown()).toBe('/dynamic-task/confirmation');
    // Gives the second start a page to leave from. As the stack is longer than one now, start does
    // not wait for the move, and the last expectation does so itself.
    pages.opened.push('/origin');
    // The only step is passed over and no other follows, so the flow has nothing to show and goes
    // to the exit path of the request.
    await start(['One'], { outcomes: [submit], fastForward: true }, {});
    await vi.waitFor(() => expect(pages.opened).toEqual(['/from']));
  });

  it('stays on its page when it has only that one, or when the server refuses', async () => {
    await start(['One'], { outcomes: [submit] }, {});
    await choose('One', submit);
    // The empty answer has no step behind it to go to, so the details of the only step stay
    // untouched.
    expect(store.selectSnapshot(getStepOutcomes('One'))).toEqual([submit]);
    // Has the form of a refusal by the server rather than of a lost connection.
    answers.push(Object.assign(new Error('refused'), { StatusCode: 400, InnerException: {} }));
    await expect(choose('One', submit)).rejects.toThrow('refused');
    expect(pages.opened).toEqual(['/origin', '/dynamic-task/One']);
    // In small letters on purpose: the type is compared without regard to case, and nothing is
    // sent.
    await choose('One', { type: 'close' });
    expect(pages.opened).toEqual(['/from']);
    expect(sent()).toEqual(['init', 'step1', 'step1']);
  });

  it('asks before an outcome only where nothing else decides about the question', async () => {
    await start(['One', 'End'], {}, {});
    const ask = (condition?: string) => {
      const outcome = {
        ...submit,
        confirmation: [{ condition, title: 'Sure?', confirmAction: 'Yes', denyAction: 'No' }],
      };
      const payload = { name: 'One', outcome, data: {}, navigateToNextStep: true };
      return run(new DynamicTaskExecuteOutcomeWithConfirmation(payload));
    };
    // Returns although nobody has answered the question, since the action does not wait for it.
    await ask();
    expect(dispatched.at(-1)).toMatchObject(
      new AlertQueue({ id: 'outcome-confirmation', headerNlsKey: 'Sure?' } as never),
    );
    expect(sent()).toEqual(['init']);
    // The condition rules the question out, so the outcome is sent without one.
    await ask('later');
    expect(sent()).toEqual(['init', 'step1']);
  });

  it('opens nothing once it has been left', async () => {
    await start(['One', 'End'], {}, {});
    await choose('One', { type: 'CLOSE' });
    await vi.waitFor(() => expect(store.selectSnapshot(getCurrentFlowName)).toBeNull());
    // The state still knows the steps and sends the outcome, but without a current flow not even
    // the closing page opens.
    await choose('One', submit);
    expect(pages.opened).toEqual(['/from']);
  });
});

describe('a flexible form', () => {
  const text = { $type: 'FieldOfString', input: true, visible: true };
  const buttons = { $type: 'GraphicalMultiFieldOfString', name: 'REVIEW_US', members: { Y: 'Yes' } };
  // The answer to the field of buttons; every outcome chosen in this group carries it.
  const data = { REVIEW_US: { value: 'Y' } } as unknown as DynamicFormData;

  const start = async (keys: string[], step: StepDetails, request = {}) => {
    const stepsDescription = keys.map((key) => ({ key, action: 'next' }));
    // The first key is the default, and a test may replace it through the step.
    answers.push({ stepsDescription, step: { flowId: 'f', key: keys[0], ...step } });
    await run(
      new FlexFormsGetFlexFormsSteps({
        type: 'satisfactionSurvey',
        id: null,
        args: { lang: 'en' },
        exitTo: '/from',
        ...request,
      }),
    );
    TestBed.inject(FlexFormsFacade).initFlexFormsFlow();
    // One page below and the first step on top; this also holds for a second start, after leaving
    // has cut the stack to one.
    await vi.waitFor(() => expect(pages.opened).toHaveLength(2));
  };
  const choose = (stepName: string) => run(new FlexFormsExecuteFlexFormsOutcome({ outcome: submit, stepName, data }));

  it('shows the step that each answer names, and leads back where the server allows it', async () => {
    await start(['A/1', 'B', 'C', 'D'], {}, { type: 'flexForms' });
    // The args travel as the context of the request, and the exit path is not sent.
    expect(posts[0].payload).toEqual({ type: 'flexForms', id: null, source: undefined, context: { lang: 'en' } });
    expect(shown()).toBe('/flex-forms/flexForms/A/1');
    // Unlike in a task, the answer names its step: from A/1 to B, from B back to A/1, and from
    // there to C, past B.
    answers.push({ key: 'B', allowBack: true }, { key: 'A/1' }, { key: 'C', allowBack: false });
    await choose('A/1');
    expect(posts[1]).toEqual({ action: 'next', payload: { type: 'SUBMIT', flowId: 'f', data, key: 'A/1' } });
    expect(shown()).toBe('/flex-forms/flexForms/B');
    // Taken while B is on view: the first and the last step cannot go back, and C can until its
    // own answer forbids it.
    expect(steps()?.map(({ canGoBack }) => canGoBack)).toEqual([false, true, true, false]);
    await choose('B');
    expect(shown()).toBe('/flex-forms/flexForms/A/1');
    await choose('A/1');
    expect(steps()?.[2]).toMatchObject({
      canGoBack: false,
      canQuit: true,
      showProgressBar: true,
      ignoreQuitAlert: false,
    });
  });

  it.each([
    ['gone back', () => run(new FlowFlexFormsBack()), '/flex-forms/satisfactionSurvey/A'],
    ['quit', () => run(new FlowExit()), '/from'],
  ])('opens no step for somebody who has %s meanwhile', async (_, leave, address) => {
    await start(['A', 'B', 'C', 'D'], {});
    answers.push({ key: 'B', allowBack: true });
    await choose('A');
    const answer = new Subject<StepDetails>();
    answers.push(answer);
    const move = choose('B');
    // Happens while the answer to B is pending, so the step C that it names arrives too late to be
    // opened.
    await leave();
    answer.next({ key: 'C', allowBack: true });
    answer.complete();
    await move;
    expect(pages.url).toBe(address);
  });

  it('asks for a review in the store after a good survey, but not by its close button', async () => {
    await start(['A'], {});
    await run(new FlexFormsCloseFlexFormsFlow('A'));
    expect(pages.opened).toEqual(['/from']);
    expect(hasDispatched(SymbolicLinksHandleExternalLinkRequest)).toBe(false);
    await start(['A'], {});
    // An answer without a key names no further step, which ends the form.
    answers.push({ key: null });
    await choose('A');
    // Only the end of the address matters here, so the rest is left open.
    expect(dispatched.at(-1)).toEqual(
      new SymbolicLinksHandleExternalLinkRequest(expect.stringContaining('?action=write-review')),
    );
  });

  it('logs out who has not completed what the onboarding needs', async () => {
    await start(['A'], { terminalStatus: 'INCOMPLETE' }, { source: 'ONBOARDING' });
    // Both the incomplete status and the source ONBOARDING are given here; quitting is then ruled
    // out and closing logs out instead.
    expect(steps()?.[0].canQuit).toBe(false);
    await run(new FlexFormsCloseFlexFormsFlow('A'));
    expect(hasDispatched(AuthDoLogout)).toBe(true);
    expect(shown()).toBe('/flex-forms/satisfactionSurvey/A');
  });

  it('is cut into a head, a body and a single field of buttons', async () => {
    // The placeholder in the header names one of the shared fields, which is why NAME turns up in
    // the head and CITY does not.
    const sections = (...fields: object[]) => ({
      FLEX_FORM_HEADER: { content: 'Hello ##NAME##' },
      FLEX_FORM_BODY: { content: 'Text', fields },
      FLEX_FORM_FIELDS: {
        fields: [
          { ...text, name: 'NAME' },
          { ...text, name: 'CITY' },
        ],
      },
    });
    // Flattens the fields of all sections of a template into one list of names, in their order.
    const names = (selector: typeof getStepBodyTemplate) =>
      Object.values(store.selectSnapshot(selector('A'))?.sections ?? {}).flatMap((section) =>
        section?.fields?.map(({ name }) => name),
      );
    const templates = [getStepHeaderTemplate, getStepBodyTemplate, getStepFooterTemplate];
    await start(['A'], { sections: sections({ ...text, name: 'WHY' }, buttons) });
    // The single field of buttons moves from the body to the footer, and the shared fields go
    // along with both.
    expect(templates.map(names)).toEqual([['NAME'], ['WHY', 'NAME', 'CITY'], ['REVIEW_US', 'NAME', 'CITY']]);

    const answerWith = async (...fields: object[]) => {
      // Names the same step again, so its sections are replaced without a change of page.
      answers.push({ key: 'A', sections: sections(...fields) });
      await choose('A');
    };
    await answerWith(buttons);
    // Without the text field nothing of its own is left in the body, so it is empty, shared fields
    // included.
    expect(templates.map(names)).toEqual([['NAME'], [], ['REVIEW_US', 'NAME', 'CITY']]);
    await answerWith(buttons, { ...buttons, name: 'TWO' });
    // Two fields of buttons are no longer a single one: both stay in the body, and the footer is
    // empty.
    expect(templates.map(names)).toEqual([['NAME'], ['REVIEW_US', 'TWO', 'NAME', 'CITY'], []]);
  });
});
