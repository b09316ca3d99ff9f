import { OnboardingScreen } from '../screens/onboarding-screen';
import { expectNoBarriers } from '../support/barriers';
import { expectToBeReadable } from '../support/reading';
import { expectTapAreasApart } from '../support/tap-areas';
import { expect, test } from '../support/test';

test('everyone can use every page of a first visit, also in German', async ({ page, control, takePicture }) => {
  test.slow();
  await control.change('10000003', {
    preferences: [
      { type: 'LANGUAGE', value: 'de' },
      { type: 'FORMATTING', value: 'de-CH' },
      { type: 'REPORTING_CURRENCY', value: 'GBP' },
    ],
  });
  const visit = new OnboardingScreen(page);
  const fill = (label: string, text: string) => visit.current.getByRole('textbox', { name: label }).fill(text);
  const useScreen = async (width: number, height: number, textSize: string) => {
    await page.setViewportSize({ width, height });
    await page.evaluate((fontSize) => (document.documentElement.style.fontSize = fontSize), textSize);
  };
  const look = async (step: string, heading: string | RegExp) => {
    await visit.expectStep(step);
    await expect(visit.heading).toHaveText(heading);
    await takePicture(`onboarding-${step.replace('/', '-')}`);
    await expectNoBarriers(page);
    await useScreen(320, 568, '150%');
    await expectToBeReadable(page);
    await expectTapAreasApart(page);
    await expectNoBarriers(page, { onlyRules: ['scrollable-region-focusable'] });
    await useScreen(390, 844, '100%');
  };

  await visit.logIn();
  await look('welcome', 'Willkommen bei TalvorPlus');
  await visit.press('Los geht’s');
  await look('currency', /^In welcher Währung/);
  await expect(visit.current.getByRole('radio', { name: /GBP/ })).toBeChecked();
  await visit.press('Speichern und weiter');
  await look('format', 'Wie sollen wir Zahlen und Daten darstellen?');
  await expect(visit.current.getByRole('radio', { name: 'Schweiz (DE)' })).toBeChecked();
  await visit.press('Speichern und weiter');
  await look('contact-data/CONTACT_PRIVATE', 'Wie erreichen wir Sie privat?');
  await fill('Private E-Mail-Adresse', 'carla@mail.test');
  await visit.press('Speichern und weiter');
  await look('contact-data/ADDRESS_PRIVATE', 'Wie lautet Ihre Privatadresse?');
  await fill('Strasse und Nummer', 'Seestrasse 10');
  await fill('Ort', 'Zürich');
  await visit.press('Speichern und weiter');
  await look('dob-capture', 'Wann sind Sie geboren?');
  await visit.current.getByRole('button', { name: 'Geburtsdatum' }).click();
  await page.locator('ion-modal').getByRole('button', { name: 'Fertig' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await visit.press('Speichern und weiter');

  await look('security-app-intro', 'Schützen Sie Ihr Konto mit TalvorAccess');
  await visit.press('Weiter');
  await look('security-app-activation', 'TalvorAccess aktivieren');
  await visit.press('Überspringen');
  await look('security-phone-intro', 'Schützen Sie Ihr Konto mit Ihrem Telefon');
  await visit.press('Weiter');
  await look('security-phone', /^An welches Telefon/);
  await visit.press('Überspringen');
  await look('security-skip', 'Ohne zweistufige Bestätigung fortfahren?');
  await visit.press('Zurück zur Einrichtung');
  await visit.expectStep('security-phone');
  await fill('Mobilnummer', '079 123 45 67');
  await visit.press('Code senden');
  await look('security-code', /Geben Sie den Code ein, den wir per SMS an \(\+41\) 79 123 45 67 gesendet haben/);
  const code = visit.current.getByRole('textbox', { name: 'Sicherheitscode' });
  await code.pressSequentially('999999');
  await expect(visit.login.alert).toContainText('Der Sicherheitscode ist falsch.');
  await visit.login.answer('OK');
  await code.pressSequentially('012345');
  await look('security-final', 'Ihr Konto ist besser geschützt');
  await visit.press('Weiter');

  await look('agreements-intro', 'Einige Vereinbarungen zum Lesen');
  await visit.press('Weiter');
  await look('agreements', 'Vereinbarung 1 von 2');
});
