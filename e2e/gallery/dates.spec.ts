/*
 * Picks days in the date fields and checks that field, picker and request agree on them. The
 * helpers open a picker and wait until it stands still, turn its wheels, and press a button that
 * must close it. The first group runs in three time zones, where a detour through UTC could shift
 * the day. The others cover limits, hidden or moving days, clearing, masked values and the layout
 * with large letters.
 */
import type { Locator, Page } from '@playwright/test';
import { expectNoBarriers } from '../support/barriers';
import { holdNextOverlay } from '../support/held-overlay';
import { resumePainting } from '../support/painting';
import { expect, test } from '../support/test';

const field = (page: Page, label: string): Locator => page.getByRole('button', { name: label });
const sent = (page: Page): Locator => page.getByText(/^Sent:/);

async function open(page: Page, label: string): Promise<Locator> {
  await field(page, label).click();
  const picker = page.locator('tlm-date-picker');
  // A ratio of 1 asks for the whole calendar to be in view, not just its edge.
  await expect(page.locator('ion-datetime.datetime-ready')).toBeInViewport({ ratio: 1 });
  // Before the sheet stands still, the browser would scroll the calendar to reach a day in it.
  const isMoving = (sheet: Element) =>
    sheet.shadowRoot?.getAnimations().some(({ playState }) => playState === 'running');
  // The check runs in the page and looks at the animations inside the sheet's shadow root. If
  // there were no shadow root it would give undefined, which is not false, so the wait would go on
  // instead of passing by accident.
  await expect.poll(() => page.locator('ion-modal').evaluate(isMoving)).toBe(false);
  return picker;
}

async function press(page: Page, button: string): Promise<void> {
  await page.locator('tlm-date-picker').getByRole('button', { name: button, exact: true }).click();
  // Besides pressing, this asserts that the picker has closed. Tests that expect it to stay open
  // click the button directly.
  await expect(page.locator('ion-modal')).toHaveCount(0);
}

/** What the wheels stand on. */
const shownDay = async (picker: Locator): Promise<string> =>
  (await picker.locator('ion-picker-column-option.option-active').allTextContents())
    .map((text) => text.trim())
    .join(' ');
/**
 * The wheel is named by the first part of its class, so "day" finds .day-column. The exact text
 * keeps "2" from matching 12 or 20.
 */
const turnTo = (picker: Locator, wheel: string, text: string): Promise<void> =>
  picker.locator(`.${wheel}-column ion-picker-column-option`).getByText(text, { exact: true }).click();

/**
 * These offsets hold for 2 March 2024, when Zurich was still on winter time and Auckland still on
 * summer time. Midnight in Zurich is then 23:00 UTC on 1 March, while midnight in Honolulu is
 * 10:00 UTC on 2 March, so mistakes in either direction would show.
 */
const offsets = { 'Pacific/Honolulu': '-10:00', 'Europe/Zurich': '+01:00', 'Pacific/Auckland': '+13:00' };

for (const [timezoneId, offset] of Object.entries(offsets)) {
  test.describe(`in ${timezoneId}`, () => {
    test.use({ timezoneId });

    test('a day is the same in the field, the picker and the request', async ({ page }) => {
      await page.goto('/gallery/dates');
      await expect(field(page, 'Good till')).toContainText('01 Mar 2024');
      const picker = await open(page, 'Good till');
      await expect.poll(() => shownDay(picker)).toBe('1 March 2024');
      await turnTo(picker, 'day', '2');
      await press(page, 'Done');
      await expect(field(page, 'Good till')).toContainText('02 Mar 2024');
      await expect(sent(page)).toHaveText(`Sent: 2024-03-02T00:00:00.000${offset}`);
    });

    test('the calendar takes the day that is tapped and offers none before the first', async ({ page }) => {
      await page.goto('/gallery/dates');
      const picker = await open(page, 'From');
      // nth counts from zero, so this is the second of the months that the calendar has rendered.
      // The word boundary keeps "9 February" from matching 19 or 29 February.
      const day = (text: string): Locator =>
        picker
          .locator('.calendar-month')
          .nth(1)
          .getByRole('button', { name: new RegExp(`\\b${text} February`) });
      await expect(day('9')).toBeDisabled();
      await day('10').click();
      await press(page, 'Done');
      await expect(field(page, 'From')).toContainText('10 Feb 2024');
    });
  });
}

test('the picker starts on the last day that is allowed', async ({ page }) => {
  await page.goto('/gallery/dates');
  const picker = await open(page, 'Date of birth');
  // The field has a masked day of 1980, but the wheels start at the upper limit instead.
  await expect.poll(() => shownDay(picker)).toBe('31 December 2006');
});

test('no day is taken that the picker does not show', async ({ page }) => {
  await page.goto('/gallery/dates');
  const wheels = await open(page, 'Good till');
  await turnTo(wheels, 'day', '2');
  // The narrow calendar takes the chosen day out of sight while the picker is open. The first Done
  // must then leave the sheet open, or the second, after the style is removed, would find no
  // button to press.
  const narrow = await page.addStyleTag({ content: 'ion-datetime { max-width: 40px !important }' });
  await wheels.getByRole('button', { name: 'Done' }).click();
  await narrow.evaluate((style: HTMLStyleElement) => style.remove());
  await press(page, 'Done');
  await expect(field(page, 'Good till')).toContainText('02 Mar 2024');

  const calendar = await open(page, 'From');
  // In so low a window the chosen day lies outside the view. The first Done scrolls to it instead
  // of closing, and the second takes it.
  await page.setViewportSize({ width: 844, height: 190 });
  const day = calendar.locator('.calendar-day-active');
  await expect(day).not.toBeInViewport();
  await calendar.getByRole('button', { name: 'Done' }).click();
  await expect(day).toBeInViewport();
  await press(page, 'Done');
});

test('a day on which a wheel still turns is the one that is taken', async ({ page }) => {
  await resumePainting(page);
  await page.goto('/gallery/dates');
  const picker = await open(page, 'Good till');
  // Holding the sheet just before it is dismissed gives time to read the wheels at the moment the
  // day is taken.
  const sheet = await holdNextOverlay(page, 'ionModalWillDismiss');
  await picker.locator('.day-column').hover();
  await page.mouse.wheel(0, 34 * 6);
  // Done must be pressed after the wheel has left the first day, or the test would not show that a
  // turning wheel counts.
  await expect.poll(() => shownDay(picker)).not.toBe('1 March 2024');
  await picker.getByRole('button', { name: 'Done' }).click();
  await sheet.untilHeld();
  // Where the wheel is caught varies from run to run, so the expected day is read instead of
  // fixed. parseInt takes the leading number: "7 March 2024" gives 7, which is padded to "07 Mar
  // 2024".
  const shown = Number.parseInt(await shownDay(picker));
  await sheet.release();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(field(page, 'Good till')).toContainText(`${String(shown).padStart(2, '0')} Mar 2024`);
});

test('Clear empties the field, a swipe and Cancel keep the day', async ({ page }) => {
  await page.goto('/gallery/dates');
  await open(page, 'Good till');
  // The click goes near the corner of the backdrop, since its middle may lie under the sheet.
  await page.locator('ion-modal ion-backdrop').click({ position: { x: 20, y: 20 } });
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(field(page, 'Good till')).toContainText('01 Mar 2024');
  // The bare label means that no request was made. Clearing below does send one, which reads
  // "nothing".
  await expect(sent(page)).toHaveText('Sent:');

  await open(page, 'Good till');
  await press(page, 'Clear');
  await expect(field(page, 'Good till')).not.toContainText('2024');
  await expect(field(page, 'Good till')).toBeFocused();
  await expect(sent(page)).toHaveText('Sent: nothing');

  await open(page, 'Without Clear');
  await press(page, 'Cancel');
  await expect(field(page, 'Without Clear')).toContainText('31 Dec 2024');
});

test('a masked day stays until another is picked or the field is cleared, which a required one must not be', async ({
  page,
}) => {
  await page.goto('/gallery/dates');
  const birth = field(page, 'Date of birth');
  const message = page.getByText('Please fill in the required information.');
  await expect(birth).toContainText('•• ••• 1980');
  await open(page, 'Date of birth');
  // The wheels stand on 31 December 2006 here, but Done without turning them keeps the masked day
  // and sends nothing.
  await press(page, 'Done');
  await expect(birth).toContainText('•• ••• 1980');
  await expect(sent(page)).toHaveText('Sent:');
  const picker = await open(page, 'Date of birth');
  await turnTo(picker, 'day', '30');
  await press(page, 'Done');
  // Turning the day alone replaces the whole masked date: month and year come from where the
  // wheels stood.
  await expect(birth).toContainText('30 Dec 2006');
  // Reloading brings the masked day back, so that clearing can be tried on it.
  await page.reload();
  await open(page, 'Date of birth');
  await press(page, 'Clear');
  await expect(birth).not.toContainText('1980');
  await expect(message).toBeVisible();

  await open(page, 'Date of birth');
  await press(page, 'Done');
  // With the field empty, Done takes the day that the wheels show even if none was turned. This
  // differs from the masked field above.
  await expect(birth).toContainText('31 Dec 2006');
  await expect(message).toBeHidden();
});

for (const view of ['', '?dir=rtl&text=200']) {
  test(`fields and pickers can be perceived and operated${view && ', also large and mirrored'}`, async ({
    page,
    takePicture,
  }) => {
    await page.goto(`/gallery/dates${view}`);
    const suffix = view && '-large-rtl';
    await expect(field(page, 'Good till')).toBeVisible();
    await expectNoBarriers(page, { include: ['ion-content'] });
    await takePicture(`gallery-dates${suffix}`);
    for (const [label, name] of [
      ['Good till', 'wheels'],
      ['From', 'calendar'],
    ]) {
      await open(page, label);
      await takePicture(`gallery-dates-${name}${suffix}`);
      // The toolkit's calendar marks the chosen day in a way that buttons do not know.
      await expectNoBarriers(page, { include: ['ion-modal'], ignoredRules: ['aria-allowed-attr'] });
      // Clear also closes the sheet, so the next picker can be opened.
      await press(page, 'Clear');
    }
  });
}

test('the days of the calendar stay apart on a tablet with letters of twice the size', async ({ page }) => {
  await page.setViewportSize({ width: 820, height: 1180 });
  await page.goto('/gallery/dates');
  await open(page, 'From');
  await page.evaluate(() => (document.documentElement.style.fontSize = '200%'));
  // The list names the days whose text is wider than their button, so a failure shows which ones
  // run over.
  const runOver = await page.locator('button.calendar-day').evaluateAll((days) => {
    const text = document.createRange();
    // The range is first set around the content of the day and then measured. This gives the width
    // of the text itself, even where it sticks out of the button.
    const widthOf = (day: Element) => (text.selectNodeContents(day), text.getBoundingClientRect().width);
    return days.filter((day) => widthOf(day) > day.clientWidth).map((day) => day.textContent);
  });
  expect(runOver).toEqual([]);
});
