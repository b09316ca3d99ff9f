import type { Page } from '@playwright/test';
import { LoginScreen } from '../screens/login-screen';
import { expect, test } from '../support/test';

// In one worker, which keeps its browser from one journey to the next.
test.describe.configure({ mode: 'serial' });

const readDevice = (page: Page) =>
  page.evaluate(async () => ({
    stored: [localStorage.getItem('left'), sessionStorage.getItem('left'), document.cookie.includes('left=')],
    isPrepared: 'left' in window,
    isOnline: navigator.onLine,
    isClockSet: new Date().getFullYear() === 2001,
    clipboard: (await navigator.permissions.query({ name: 'clipboard-read' as PermissionName })).state === 'granted',
  }));

test('a journey may change its device', async ({ page, context }) => {
  await page.clock.install({ time: new Date(2001, 5) });
  await context.grantPermissions(['clipboard-read']);
  await context.addInitScript(() => {
    localStorage.setItem('left', 'yes');
    sessionStorage.setItem('left', 'yes');
    document.cookie = 'left=yes';
    Object.assign(window, { left: true });
  });
  await new LoginScreen(page).open();
  await context.setOffline(true);
  await expect
    .poll(() => readDevice(page))
    .toEqual({ stored: ['yes', 'yes', true], isPrepared: true, isOnline: false, isClockSet: true, clipboard: true });
});

test('the next journey finds nothing of that', async ({ page }) => {
  await new LoginScreen(page).open();
  expect(await readDevice(page)).toEqual({
    stored: [null, null, false],
    isPrepared: false,
    isOnline: true,
    isClockSet: false,
    clipboard: false,
  });
});
