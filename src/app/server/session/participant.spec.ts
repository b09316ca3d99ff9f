/*
 * Tests what the store knows of the signed-in participant: capabilities, full name and formatting
 * locale. Each test runs against a fresh store with the two real states, dispatches an action as
 * the boot would and reads the result through a selector. The directive is tried on a small page
 * with one element that is on and one that is off.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngxs/store';
import { Globalization } from '@app/base/formatting';
import { CapabilitiesSetBootCapabilities } from './capabilities.actions';
import { UserUpdateFormattingPreference, UserUpdateUser } from './user.actions';
import { CapabilitiesState } from './capabilities.state';
import { HasCapabilityDirective } from './has-capability.directive';
import { UserState } from './user.state';

@Component({
  imports: [HasCapabilityDirective],
  template: `<p *tlmHasCapability="'ON'">on</p>
    <p *tlmHasCapability="'OFF'">off</p>`,
})
class TestPage {}

describe('the signed-in participant', () => {
  let store: Store;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideStore([CapabilitiesState, UserState])] });
    store = TestBed.inject(Store);
  });

  it.each([
    ['Y', true],
    ['', true],
    [true, true],
    [null, false],
    ['none', false],
    ['False', false],
    [false, false],
  ])('may do what has the value %o: %s', (value, enabled) => {
    // Both entries are called A and the second says the opposite of the first, so the test also
    // fails if a later duplicate wins.
    const capabilities = ['A', 'A'].map((name, index) => ({ name, value: index ? !enabled : value }));
    store.dispatch(new CapabilitiesSetBootCapabilities(capabilities));
    const isEnabled = store.selectSnapshot(CapabilitiesState.isCapabilityEnabled);
    // The small a is in no entry and must be off, whatever A is.
    expect([isEnabled('A'), isEnabled('a')]).toEqual([enabled, false]);
  });

  it('sees only what is on', async () => {
    // Dispatched before the page is created, because the directive looks only once. OFF is left
    // out of the list: a missing capability hides its element.
    store.dispatch(new CapabilitiesSetBootCapabilities([{ name: 'ON', value: 'Y' }]));
    const page = TestBed.createComponent(TestPage);
    await page.whenStable();
    expect((page.nativeElement as HTMLElement).textContent?.trim()).toBe('on');
  });

  // A missing last name must leave no trailing space, and no names at all give null, not an empty
  // text.
  it.each([
    ['Ada', 'Lovelace', 'Ada Lovelace'],
    ['Ada', null, 'Ada'],
    [null, null, null],
  ])('is called by %s and %s: %s', (first, last, fullName) => {
    store.dispatch(
      new UserUpdateUser({
        companyId: '',
        companyShortId: '',
        companyName: '',
        translationLocale: 'en',
        participant: { userId: 'U', firstName: { value: first }, lastName: { value: last } },
      }),
    );
    expect(store.selectSnapshot(UserState.getUnmaskedParticipantFullName)).toBe(fullName);
  });

  // A locale of three parts is cut to two for the picker only. Without a preference both fall back
  // to en-GB.
  it.each([
    ['sr-Latn-RS', 'sr-Latn-RS', 'sr-Latn'],
    [null, 'en-GB', 'en-GB'],
  ])('with the format %s reads dates in %s and picks them in %s', (preference, locale, pickerLocale) => {
    store.dispatch(new UserUpdateFormattingPreference(preference));
    // Globalization lives outside the store, so it outlasts a test; each row sets it anew.
    expect(Globalization.formattingLocale).toBe(locale);
    expect(store.selectSnapshot(UserState.getBrowserSupportedFormattingLocale)).toBe(pickerLocale);
  });
});
