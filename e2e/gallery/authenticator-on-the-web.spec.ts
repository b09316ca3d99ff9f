/*
 * Answers the requests of a web login in the test itself and follows one press of "Log in" from
 * the code to the message that the app cancelled. One route handler serves the whole exchange and
 * tells the steps apart by the query: a session id asks for the status, a dispatch target starts
 * the login, and neither asks for the list of phones. The help topic is opened afterwards on the
 * same page.
 */
import { expect, test } from '../support/test';

const qrCode = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

test('a web page shows how a login by the authenticator app stands, and the help for it', async ({ page }) => {
  // Each status request shifts the next state off this list, so the page has to ask three times
  // before it learns of the failure.
  const states = ['dispatched', 'clientAuthenticating', 'failed'];
  await page.route('**/web/login?login*', (route) => {
    const address = route.request().url();
    if (address.includes('fidoUafSessionId')) {
      return route.fulfill({ json: { status: states.shift(), clientErrorCode: 3, uafStatusCode: 1498 } });
    }
    return address.includes('dispatchTargetId')
      ? route.fulfill({
          json: { dispatchResult: 'dispatched', sessionId: 's1', dispatcherInformation: { response: qrCode } },
        })
      : route.fulfill({ json: { dispatchTargets: [{ id: 'phone-1', name: 'iPhone of Elin 2024-11-05' }] } });
  });
  await page.goto('/gallery/authenticator');
  await expect(page.getByText('Client: browser')).toBeVisible();
  await page.getByRole('button', { name: 'Log in', exact: true }).click();
  await expect(page.locator('.AuthAppVisual.Code img')).toBeVisible();
  // toHaveText compares the whole text, so the date in the phone's name must have been cut off.
  await expect(page.locator('.AuthAppVisual legend')).toHaveText('iPhone of Elin');
  await expect(page.locator('.AuthAppVisual.Abort legend')).toHaveText('The operation was cancelled in the app.');
  await expect(page.locator('.AuthAppVisual button')).toBeVisible();

  const topic = page.getByRole('button', { name: 'Can I use more than one device?' });
  await expect(topic).toHaveAttribute('aria-expanded', 'false');
  await topic.click();
  await expect(page.getByText('Install TalvorAccess on each device')).toBeVisible();
});
