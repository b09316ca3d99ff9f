/*
 * Changes the language, the formats, the currency and the notifications, and checks that open
 * pages follow and that an unsaved change falls back to its old value. The first test keeps a
 * share price page open in another tab while the preferences change, then returns to it without a
 * new request for the overview. The last two replace the answer of preferences/list, which has to
 * be done before the login.
 */
import { holdingsOfAnna } from '../../participant-server/participants/holdings';
import { MyDataScreen } from '../screens/my-data-screen';
import { OverviewScreen } from '../screens/overview-screen';
import { expectNoBarriers } from '../support/barriers';
import { loseNextAnswer } from '../support/lost-answer';
import { expect, test } from '../support/test';

test('language, format and currency change every open page', async ({ page, control, takePicture }) => {
  const my = new MyDataScreen(page);
  await my.openUserDetails();
  await expect(my.contact('Postal address')).toContainText('Switzerland');
  await my.tab('Overview').click();
  const overview = new OverviewScreen(page);
  await expect(overview.sharePrices.first()).toBeVisible();
  await overview.scrollTo(400);
  await expect(overview.headerTotal).toBeVisible();
  // The price page stays open in the overview's tab, so that a page beneath the current tab is
  // among those to be brought up to date.
  await overview.sharePrices.first().click();
  const sharePrice = page.locator('tlm-share-price-details');
  await expect(sharePrice).toContainText('CHF 84.36');
  const [share, ...others] = holdingsOfAnna.shares;
  // The price changes on the server only, from 84.36 to 91.20. The open page can show the new one
  // only if its data are fetched again after the preferences change.
  await control.change('10000001', { holdings: { ...holdingsOfAnna, shares: [{ ...share, price: 91.2 }, ...others] } });
  await my.tab('More').click();
  await my.open();
  await my.row('Preferences').click();
  await expect(my.preferences.getByRole('button', { name: 'Language' })).toBeVisible();
  await takePicture('preferences');
  await expectNoBarriers(page, { include: ['tlm-preferences'] });

  await my.preferences.getByRole('button', { name: 'Number and date format' }).click();
  await takePicture('preferences-formats');
  await my.pick('German (Switzerland)');
  // The format shows itself by a sample number, in which this choice groups the digits with
  // apostrophes.
  await expect(my.preferences.getByRole('button', { name: 'Number and date format' })).toContainText("1'234'567.89");
  await my.preferences.getByRole('button', { name: 'Currency' }).click();
  await my.pick('Euro');
  await expect(my.preferences.getByRole('button', { name: 'Currency' })).toContainText('Euro (EUR • €)');
  // One page's data that don't come leave no other page in the old language.
  await control.fail('taskManager/get');
  // Nor does a connection that is lost for a moment leave the texts behind.
  await control.fail('globalization/translations', 'connection');
  // Both failures are armed right before the choice of the language, so that they meet the calls
  // which the switch sets off.
  await my.preferences.getByRole('button', { name: 'Language' }).click();
  await my.pick('Deutsch');
  await expect(my.preferences.getByRole('heading', { name: 'Einstellungen' })).toBeVisible();
  await expect(my.preferences.getByRole('button', { name: 'Währung' })).toContainText('Euro');
  await takePicture('preferences-german');

  // The overview was open all the time and is not fetched when it comes back.
  const fetched = (await control.calls('portfolioSummary/get')).length;
  await my.tab('Übersicht').click();
  await expect(sharePrice).toContainText('CHF 91.20');
  await sharePrice.getByRole('button', { name: 'Zurück' }).click();
  // One line proves the three choices together: the German label, the euro sign and the
  // apostrophe, as in € 12'345.67. The share price keeps its francs, since the currency applies to
  // the total and not to the quoted price.
  await expect(page.locator('tlm-overview')).toContainText(/Ihr Portfolio\s*€ \d\d'\d{3}\.\d\d/);
  await expect(overview.sharePrices.first()).toContainText('CHF 91.20');
  await expect(overview.sharePrices.first().locator('.range')).toHaveText('1 Jahr');
  // The total stayed in the header, which covers what scrolls beneath it.
  await expect(overview.headerTotal).toBeVisible();
  await expect(overview.header).toHaveCSS('background-color', 'rgb(255, 255, 255)');
  expect(await control.calls('portfolioSummary/get')).toHaveLength(fetched);
  // Format, currency and language are saved one by one, which makes three calls.
  expect(await control.calls('preferences/save')).toHaveLength(3);
  // The first press brings back the tab, where the preferences are still open, and the second
  // leads from them to its list.
  await my.tab('Mehr').click();
  await my.tab('Mehr').click();
  await my.row('Persönliche').click();
  // The country was shown as Switzerland at the start, so its name must follow the language as
  // well.
  await expect(my.userDetails).toContainText('Schweiz');
  expect((await control.participant('10000001')).preferences).toContainEqual({ type: 'LANGUAGE', value: 'de' });
});

test('a preference that is not saved keeps its old value and says why', async ({ page, control }) => {
  const my = new MyDataScreen(page);
  await my.openPreferences();
  const notifications = my.preferences.locator('ion-toggle');
  const currency = my.preferences.getByRole('button', { name: 'Currency' });
  await expect(notifications).toHaveJSProperty('checked', true);

  await control.refuse('preferences/save', { text: 'Not today.' });
  await notifications.click();
  await expect(my.preferences).toContainText('Not today.');
  // The toggle moves when it is pressed and has to go back after the refusal.
  await expect(notifications).toHaveJSProperty('checked', true);

  await control.fail('preferences/save', 'connection');
  await currency.click();
  await my.pick('Euro');
  await my.answer('OK');
  // A new attempt must take away the message of the earlier one, even when it fails itself.
  await expect(my.preferences).not.toContainText('Not today.');
  await expect(currency).toContainText('Swiss Franc');

  // Here the answer gets lost, unlike the failed connection above. The new currency must stand,
  // and no alert may trouble the user.
  await loseNextAnswer(page, /preferences\/save/);
  await currency.click();
  await my.pick('Euro');
  await expect(currency).toContainText('Euro');
  await expect(my.alert).toHaveCount(0);

  await control.challenge('preferences/save');
  await notifications.click();
  await my.dismissStepUp();
  await expect(my.preferences).toContainText('The action was not authorised');
  await expect(notifications).toHaveJSProperty('checked', true);

  // The challenge is armed anew, because the dismissed one is used up. Only this attempt,
  // confirmed by code, turns the toggle off and stores 'N'.
  await control.challenge('preferences/save');
  await notifications.click();
  await my.confirmByCode();
  await expect(notifications).toHaveJSProperty('checked', false);
  expect((await control.participant('10000001')).preferences).toContainEqual({
    type: 'SEND_EMAIL_NOTIFICATION',
    value: 'N',
  });
});

test('somebody whose company names no languages logs in, and is asked for none', async ({ page, control }) => {
  const my = new MyDataScreen(page);
  // The list holds an empty place, a language without a code and no usable preference. The login
  // must get past them, and with no code to switch to it must not call switchLanguage.
  await control.answer('preferences/list', {
    availableLanguages: [null, { code: null, name: 'English' }],
    userPreferences: [null],
  });
  await my.logInAndOpen();
  await my.row('Preferences').click();
  await expect(my.preferences.locator('ion-toggle')).toBeVisible();
  expect(await control.calls('globalization/switchLanguage')).toEqual([]);
});

test('a company with one language says so in place of the choice', async ({ page, control }) => {
  const my = new MyDataScreen(page);
  // Only one language is left and there are no currencies or formats, so nothing remains to be
  // chosen.
  await control.answer('preferences/list', {
    availableCurrencies: [],
    availableFormats: [],
    availableLanguages: [{ code: 'en', name: 'English' }],
    userPreferences: [{ type: 'LANGUAGE', value: 'en' }],
  });
  await my.logInAndOpen();
  await my.row('Preferences').click();
  await my.press('Show company settings');
  // The s flag lets the pattern run across line breaks between the heading and the language.
  await expect(my.sheet).toContainText(/Company settings.*Language\s*English/s);
  await expect(my.preferences.locator('button.row-item')).toHaveCount(0);
});
