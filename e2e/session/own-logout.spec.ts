import { MoreScreen } from '../screens/more-screen';
import { stepInHistory } from '../support/history';
import { loseNextAnswer } from '../support/lost-answer';
import { holdNextAnswer } from '../support/held-answer';
import { expect, test } from '../support/test';
import { confirmedChanges } from '../whole-app/confirmed-changes';

const { service, open, press: deleteAccount } = confirmedChanges['a deleted account'];
const call = /bankAccounts\/delete/;

/** What becomes of a deletion, and the alert that tells it. */
const outcomes: Record<string, string | null> = {
  done: null,
  refused: 'An order needs this account.',
  lost: 'We did not get an answer in time.',
};

for (const [outcome, words] of Object.entries(outcomes)) {
  test(`whoever logs out while a deletion is on its way learns that it is ${outcome}, and is out`, async ({
    page,
    control,
  }) => {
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
    await deleteAccount(page);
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
