/*
 * Checks how the outcome of a server call reaches the user: beside a field, in a banner, in an
 * alert or not at all. Each test opens the page of calls, tells the simulated server how to
 * behave, presses a button and reads the line that begins with "Last:". The order matters, as the
 * server's behaviour must be set before the press. The last test repeats calls in bulk and
 * measures the memory that stays in use.
 */
import { openCalls, press } from '../screens/calls-screen';
import type { Control } from '../support/control';
import { expect, test } from '../support/test';

test('a refused entry is explained beside its field and above the form, without an alert', async ({
  page,
  control,
  takePicture,
}) => {
  const login = await openCalls(page);
  const section = page.locator('tlm-calls-section');
  // The two messages that name a field belong beside it, the warning included. The one without a
  // field belongs in the banner above.
  await control.refuse(
    'preferences/save',
    { text: 'This currency is new.', field: 'currency', type: 'WARNING' },
    { text: 'Choose one that your plan offers.', field: 'currency' },
    { text: 'Nothing was saved.' },
  );
  await press(page, 'Save');
  await expect(section).toContainText('Last: failed with 400');
  await expect(section.locator('tlm-inline-field-error')).toContainText(
    /This currency is new\.\s*Choose one that your plan offers\./,
  );
  await expect(section.locator('tlm-banner-container')).toContainText('Nothing was saved.');
  await expect(login.alert).toHaveCount(0);
  await takePicture('refused-entry');
});

/**
 * An empty text stands for an outcome that must raise no alert.
 */
const endings: [what: string, order: (control: Control) => Promise<void>, outcome: string, text: string][] = [
  ['succeeds', () => Promise.resolve(), 'answered', ''],
  [
    'is not allowed',
    (control) => control.answer('preferences/save', undefined, 403),
    'failed with 403',
    'You are not authorised to do this.',
  ],
  [
    'finds nobody',
    (control) => control.answer('preferences/save', { message: 'No' }, 404),
    'failed with 404',
    'We could not find what you were looking for.',
  ],
  [
    'loses the connection',
    (control) => control.fail('preferences/save', 'connection'),
    'failed with 0',
    'Please check your internet connection.',
  ],
];

test('every call ends once, and a failure in words', async ({ page, control }) => {
  const login = await openCalls(page);
  const section = page.locator('tlm-calls-section');
  // The cases share one page, so each must close its alert before the next one begins.
  for (const [what, order, outcome, text] of endings) {
    await test.step(what, async () => {
      await order(control);
      await press(page, 'Save');
      await expect(section).toContainText(`Last: ${outcome}`);
      if (text) {
        await expect(login.alert).toContainText(text);
        await login.answer('OK');
      }
      await expect(login.alert).toHaveCount(0);
    });
  }

  // While its answer is held back, the call is still open and can be cancelled. It then ends with
  // 0 like a lost connection, but the alert has a different text.
  await control.hold('preferences/save');
  await press(page, 'Save and cancel');
  await expect(section).toContainText('Last: failed with 0');
  await expect(login.alert).toContainText('Operation was not completed.');
});

test(
  'ten thousand calls, a tenth of them failing, leave nothing behind',
  { tag: '@measures' },
  async ({ page, control }) => {
    // The limit leaves ten seconds beyond the 170 that the expectation below may take, so a slow
    // run can fail there and show the counts it had reached.
    test.setTimeout(180_000);
    await openCalls(page);
    const devtools = await page.context().newCDPSession(page);
    const usedMemory = async (): Promise<number> => {
      // Collecting garbage first leaves out objects that nothing refers to any more, so the two
      // measurements can be compared.
      await devtools.send('HeapProfiler.collectGarbage');
      return (await devtools.send('Runtime.getHeapUsage')).usedSize;
    };
    await control.fail('callCenter/get', 'server', 10_000);
    const before = await usedMemory();
    await press(page, 'Call 10,000 times');
    const section = page.locator('tlm-calls-section');
    // 9000 and 1000 add up to the 10,000 calls, and none is waiting, so each call has ended.
    await expect(section).toContainText('Last: 9000 answered, 1000 failed, 0 waiting', { timeout: 170_000 });
    // The answers alone take more than ten times as much. What stays is the log that a development build keeps.
    const megabytes = ((await usedMemory()) - before) / 1_000_000;
    // 20 megabytes over 10,000 calls allow about 2,000 bytes for each.
    expect(megabytes).toBeLessThan(20);
  },
);
