import { MoreScreen } from '../screens/more-screen';
import { stepInHistory } from '../support/history';
import { loseNextAnswer } from '../support/lost-answer';
import { holdNextAnswer } from '../support/held-answer';
import { expect, test } from '../support/test';
import { confirmedChanges } from '../whole-app/confirmed-changes';

/** What becomes of a change, and the alert that tells it. */
const outcomes: Record<string, string | null> = {
  done: null,
  refused: 'An order needs this account.',
  lost: 'We did not get an answer in time.',
};

const played = (['a deleted account', 'a new default account'] as const).flatMap((change) =>
  Object.entries(outcomes).map(([outcome, words]) => ({ change, outcome, words })),
);

for (const { change, outcome, words } of played) {
  test(`whoever logs out while ${change} is on its way learns that it is ${outcome}, and is out`, async ({
    page,
    control,
  }) => {
    const { service, open, press } = confirmedChanges[change];
    const call = new RegExp(service);
    const more = new MoreScreen(page);
    await page.clock.install();
    await open(page);
    if (outcome === 'refused') {
      await control.refuse(service, { text: words! });
    }
    const answer = outcome === 'lost' ? undefined : await holdNextAnswer(page, call);
    if (outcome === 'lost') {
      await loseNextAnswer(page, call, 'silence');
    }
    const sent = page.waitForRequest(call);
    await press(page);
    await sent;
    await stepInHistory(page, -1);
    await more.press('Log out');
    await expect(page.locator('ion-loading')).toBeVisible();
    await page.clock.runFor(5000);
    expect(await control.calls('participant/logout')).toEqual([]);

    const restart = page.waitForRequest(/\?source=logout$/);
    await (answer ? answer.release() : page.clock.fastForward(60_000));
    if (words) {
      await expect(more.alert).toContainText(words);
      await page.clock.runFor(5000);
      expect(await control.calls('participant/logout')).toEqual([]);
      await more.answer('OK');
    }
    await page.clock.runFor(2000);
    await restart;
    await expect(page).toHaveURL(/\/auth\//);
    await expect(more.alert).toHaveCount(0);
  });
}
