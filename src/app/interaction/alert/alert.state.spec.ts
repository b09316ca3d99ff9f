import { createEnvironmentInjector, EnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular/alert-controller';
import { TranslateService } from '@ngx-translate/core';
import { Actions, ofActionDispatched, provideStore, Store } from '@ngxs/store';
import { Subject } from 'rxjs';
import { MessageSeverity } from '@app/base/enums';
import { loadSanitizer } from '@app/base/helpers';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { browserDeviceServices } from '@app/device/browser-device-services';
import { HapticsService, HapticStrength } from '@app/device/haptics/haptics.service';
import { KeyboardService } from '@app/device/keyboard/keyboard.service';
import { AlertClearQueueAlerts, AlertCloseQuestion, type LastActionedAlert } from './alert.actions';
import { SymbolicLinksHandleLinkRequest } from '../symbolic-links/symbolic-links.actions';
import { type FakeAlertController, provideAlertTesting, settled } from '../../../testing/fake-alerts';
import { AlertState } from './alert.state';
import { injectQuestions, type Questions } from './questions';

describe('AlertState', () => {
  let store: Store;
  let controller: FakeAlertController;
  let answers: [boolean, string | null | undefined, string | undefined][];
  const texts: Record<string, string> = { 'title.key': 'A title', 'button.ok': 'OK' };
  const keyboard = { keyboardWillShow: new Subject<void>(), hideKeyboard: vi.fn() };

  beforeAll(() => loadSanitizer());
  beforeEach(() => {
    keyboard.keyboardWillShow = new Subject();
    keyboard.hideKeyboard.mockReset().mockRejectedValue(new Error('no keyboard'));
    TestBed.configureTestingModule({
      providers: [
        provideStore([AlertState]),
        browserDeviceServices(),
        { provide: KeyboardService, useValue: keyboard },
        provideAlertTesting(texts),
      ],
    });
    store = TestBed.inject(Store);
    controller = TestBed.inject(AlertController) as unknown as FakeAlertController;
    answers = [];
    store
      .select(AlertState.getLastActionedAlert)
      .subscribe(({ isShowing, action, alert }: LastActionedAlert) => answers.push([isShowing, action, alert?.id]));
  });

  const queue = (id: string, more: Partial<AlertQueue['payload']> = {}) =>
    store.dispatch(new AlertQueue({ id, actions: [{ action: `${id}-ok`, data: id }], ...more }));

  it('shows one alert at a time and tells each owner its answer before the next appears', async () => {
    queue('first');
    queue('second');
    queue('second');
    await settled();
    expect(controller.onScreen.map(({ id }) => id)).toEqual(['first']);

    answers = [];
    await controller.press('first-ok');
    expect(answers).toEqual([
      [false, 'first-ok', 'first'],
      [true, 'first-ok', 'first'],
    ]);
    expect(controller.onScreen.map(({ id }) => id)).toEqual(['second']);

    await controller.press('second-ok');
    await controller.press();
    expect(answers.slice(2)).toEqual([
      [false, 'second-ok', 'second'],
      [true, 'second-ok', 'second'],
      [false, undefined, 'second'],
    ]);
    expect(controller.onScreen).toEqual([]);
  });

  it('repeats no old answer when a further alert only joins the queue, yet gives it to a new subscriber', async () => {
    queue('question');
    await settled();
    await controller.press('question-ok');
    queue('shown');
    await settled();
    answers = [];
    queue('waiting');
    await settled();
    expect(answers).toEqual([]);

    const replayed = vi.fn();
    store.select(AlertState.getLastActionedAlert).subscribe(replayed);
    expect(replayed).toHaveBeenCalledTimes(1);
    expect(replayed.mock.lastCall?.[0]).toMatchObject({
      action: 'question-ok',
      alert: { actions: [{ data: 'question' }] },
    });
  });

  it('shows the next alert after one that could not be created', async () => {
    const reported = vi.spyOn(console, 'error').mockImplementation(() => undefined);
    vi.spyOn(controller, 'create').mockRejectedValueOnce(new Error('no room'));
    queue('broken');
    queue('next');
    await settled();
    expect(controller.onScreen.map(({ id }) => id)).toEqual(['next']);
    expect(reported).toHaveBeenCalledTimes(1);
    reported.mockRestore();
  });

  it('closes only the shown alert on a clear, also while it is being prepared', async () => {
    queue('prepared');
    store.dispatch(new AlertClearQueueAlerts());
    queue('waiting');
    queue('last');
    await settled();
    expect(controller.presented.map(({ id }) => id)).toEqual(['waiting']);
    store.dispatch(new AlertClearQueueAlerts());
    await settled();
    expect(controller.onScreen.map(({ id }) => id)).toEqual(['last']);
    expect(answers).toContainEqual([false, null, 'waiting']);
  });

  it('closes a question of a page that is left, unanswered, but nothing that the participant has to know', async () => {
    queue('question', { actions: [{ action: 'leave' }, { action: 'stay' }] });
    queue('news');
    await settled();
    store.dispatch(new AlertCloseQuestion());
    await settled();
    expect(answers).toContainEqual([false, undefined, 'question']);
    store.dispatch(new AlertCloseQuestion());
    await settled();
    expect(controller.onScreen.map(({ id }) => id)).toEqual(['news']);
  });

  describe('a question', () => {
    const question = { id: 'delete', actions: [{ action: 'yes' }, { action: 'no' }] };
    let asker: EnvironmentInjector;
    let heard: (string | undefined)[];
    const ask = (questions: Questions) => {
      const place = heard.push('waiting') - 1;
      void questions.ask(question).then((answer) => (heard[place] = answer));
    };

    beforeEach(() => {
      heard = [];
      asker = createEnvironmentInjector([], TestBed.inject(EnvironmentInjector));
    });

    it('gives each answer to the one who asked, after its alert has gone', async () => {
      const questions = asker.runInContext(injectQuestions);
      ask(questions);
      ask(questions);
      ask(questions);
      await settled();
      await controller.press('yes');
      expect(heard).toEqual(['yes', 'waiting', 'waiting']);
      await controller.press('no');
      await controller.press();
      expect(heard).toEqual(['yes', 'no', undefined]);
      expect(controller.onScreen).toEqual([]);
    });

    it('has no answer once its page is gone, shown, waiting or just pressed', async () => {
      const questions = asker.runInContext(injectQuestions);
      ask(questions);
      ask(questions);
      queue('news');
      await settled();
      const pressed = controller.press('yes');
      asker.destroy();
      await pressed;
      ask(questions);
      await settled();
      expect(heard).toEqual([undefined, undefined, undefined]);
      expect(controller.onScreen.map(({ id }) => id)).toEqual(['news']);
    });

    it('has no answer when it could not be shown', async () => {
      const reported = vi.spyOn(console, 'error').mockImplementation(() => undefined);
      vi.spyOn(controller, 'create').mockRejectedValueOnce(new Error('no room'));
      ask(asker.runInContext(injectQuestions));
      await settled();
      expect(heard).toEqual([undefined]);
      reported.mockRestore();
    });
  });

  it('translates its texts and shows server HTML without anything that runs', async () => {
    queue('texts', {
      headerNlsKey: 'title.key',
      message: 'one\ntwo <img src="x" onerror="alert(1)"><script>alert(2)</script>',
      actions: [{ text: 'Ready text', textKey: 'button.ok' }, { textKey: 'button.ok', cssClass: 'destructive' }, {}],
    });
    await settled();
    const [{ options, element }] = controller.presented;
    expect(options).toMatchObject({
      header: 'A title',
      subHeader: '',
      backdropDismiss: false,
      buttons: [{ text: 'Ready text' }, { text: 'OK', cssClass: 'destructive' }, { text: '' }],
    });
    expect(element.innerHTML).toContain('one\ntwo');
    expect(element.innerHTML).not.toMatch(/script|onerror/);
  });

  it('changes the language of the shown alert when its texts arrive late', async () => {
    const message = 'message.key';
    queue('late', { headerNlsKey: 'late.key', message, actions: [{ textKey: 'late.button', action: 'late-ok' }] });
    await settled();
    const { element, options } = controller.presented[0];
    expect(options).toMatchObject({ header: 'late.key', buttons: [{ text: 'late.button' }] });
    Object.assign(texts, { 'late.key': 'Spät', 'late.button': 'Gut', [message]: 'Eine <b>Nachricht</b>' });
    const { onTranslationChange } = TestBed.inject(TranslateService) as unknown as {
      onTranslationChange: Subject<void>;
    };
    onTranslationChange.next();
    expect(element).toMatchObject({
      header: 'Spät',
      message: { value: expect.stringContaining('Eine <b>Nachricht</b>') as string },
      buttons: [{ text: 'Gut', role: 'late-ok' }],
    });
    await controller.press('late-ok');
    expect(answers.at(-1)).toEqual([false, 'late-ok', 'late']);
  });

  it.each([
    ['Internal', 'internal', 0],
    ['trigger', 'trigger', 0],
    ['EXTERNAL', 'external', 1],
    [undefined, undefined, 1],
  ])('follows a link of kind %s', async (kind, navigationType, alertsLeft) => {
    const links: SymbolicLinksHandleLinkRequest[] = [];
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(SymbolicLinksHandleLinkRequest))
      .subscribe((link) => links.push(link));
    queue('links', {
      message: `<a navigateto="DOCUMENTS" ${kind ? `navigationtype="${kind}"` : ''}>documents</a>`,
    });
    await settled();
    controller.presented[0].element.querySelector('a')?.click();
    await settled();
    expect(links).toEqual([{ url: 'DOCUMENTS', navigationType, startLoading: true }]);
    expect(controller.onScreen).toHaveLength(alertsLeft);
  });

  it('keeps the keyboard closed while it is shown and no longer', async () => {
    queue('keyboard');
    await settled();
    keyboard.hideKeyboard.mockClear();
    keyboard.keyboardWillShow.next();
    expect(keyboard.hideKeyboard).toHaveBeenCalledTimes(1);
    await controller.press();
    keyboard.keyboardWillShow.next();
    expect(keyboard.hideKeyboard).toHaveBeenCalledTimes(1);
  });

  it.each([
    [MessageSeverity.SEVERE, [[HapticStrength.Heavy]]],
    [MessageSeverity.WARNING, [[HapticStrength.Medium]]],
    [MessageSeverity.INFO, []],
    [undefined, []],
  ])('gives severity %s its impact', async (alertLevel, impacts) => {
    const generateHapticImpact = vi.spyOn(TestBed.inject(HapticsService), 'generateHapticImpact');
    queue('impact', { alertLevel });
    await settled();
    expect(generateHapticImpact.mock.calls).toEqual(impacts);
  });
});
