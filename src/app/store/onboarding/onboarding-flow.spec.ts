import { Injectable, provideZonelessChangeDetection } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { provideStore, State, Store } from '@ngxs/store';
import { firstValueFrom, NEVER, of } from 'rxjs';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { KeyboardService } from '@app/device/keyboard/keyboard.service';
import { flowStates } from '@app/interaction/flow/flow.state';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { ContactDataState } from '../contact-data/contact-data.state';
import { PrerequisitesState } from '../prerequisites/prerequisites.state';
import { OnboardingFlowStepsState } from './onboarding-flow-steps.state';
import {
  OnboardingFlowNext,
  OnboardingFlowSetSkip2faStatus,
  OnboardingFlowState,
  Skip2faStatus,
} from './onboarding-flow.state';
import { OnboardingFacade } from './onboarding.facade';

@State({ name: 'twofa', defaults: {} })
@Injectable()
class SecondFactorState {}

const { NONE, SKIP, TRY_LATER } = Skip2faStatus;

describe('the onboarding', () => {
  const pages = { url: '/onboarding', events: NEVER, currentNavigation: () => null };
  /** Opens a page, or fails to. */
  const open = vi.fn<(url: string) => Promise<boolean>>();
  const navigation = { navigateForward: open, navigateRoot: open };
  let store: Store;

  beforeEach(() => {
    pages.url = '/onboarding';
    open.mockReset().mockImplementation(async (url) => !!(pages.url = url));
    TestBed.configureTestingModule({
      providers: [
        provideZonelessChangeDetection(),
        provideStore([
          ...flowStates([OnboardingFlowState]),
          PrerequisitesState,
          SecondFactorState,
          ContactDataState,
          OnboardingFlowStepsState,
        ]),
        { provide: NavigationService, useValue: navigation },
        { provide: Router, useValue: pages },
        { provide: KeyboardService, useValue: {} },
        { provide: WebApiService, useValue: { get: () => of(undefined) } },
      ],
    });
    store = TestBed.inject(Store);
  });

  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const run = async (action: object) => {
    await firstValueFrom(store.dispatch(action), { defaultValue: undefined }).catch(() => undefined);
    await settled();
  };

  async function start(pending: string[], channels: string[] = [], activeChannels: string[] = []): Promise<void> {
    const state = store.snapshot();
    store.reset({
      ...state,
      prerequisites: { prerequisites: pending.map((type) => ({ type, status: 'PENDING', mandatory: true })) },
      contactData: { ...state.contactData, categories: ['CONTACT_PRIVATE', 'ADDRESS_PRIVATE'] },
      twofa: {
        editContext: {
          activeChannels,
          pendingSetupChannels: Object.fromEntries(channels.map((channel) => [channel, 'OPTIONAL'])),
        },
      },
    });
    TestBed.inject(OnboardingFacade).initOnboardingFlow();
    await settled();
  }

  /** Goes on until the onboarding ends; at the start of a set-up with a decision about it. */
  async function walk(decision: Skip2faStatus): Promise<string[]> {
    const seen: string[] = [];
    while (pages.url !== '/final' && seen.length < 20) {
      seen.push(pages.url.replace('/onboarding/', ''));
      await run(pages.url.endsWith('-intro') ? new OnboardingFlowSetSkip2faStatus(decision) : new OnboardingFlowNext());
    }
    return seen;
  }

  it.each([
    ['nothing of its own', ['BANK_ACCOUNTS'], [], [], NONE, ['welcome']],
    ['the preferences', ['PREFERENCES'], [], [], NONE, ['welcome', 'currency', 'format']],
    [
      'personal data, a page for each group',
      ['PERSONAL_DATA', 'DATE_OF_BIRTH'],
      [],
      [],
      NONE,
      ['welcome', 'contact-data/CONTACT_PRIVATE', 'contact-data/ADDRESS_PRIVATE', 'dob-capture'],
    ],
    [
      'a security phone',
      ['SECURITY'],
      ['SMS'],
      [],
      NONE,
      ['welcome', 'security-phone-intro', 'security-phone', 'security-code'],
    ],
    [
      'the authenticator app and a phone',
      ['SECURITY'],
      ['ACCESS_APP', 'VOICE'],
      [],
      TRY_LATER,
      ['welcome', 'security-app-intro', 'security-phone-intro', 'security-skip'],
    ],
    ['a phone beside an app in use', ['SECURITY'], ['SMS'], ['ACCESS_APP'], SKIP, ['welcome', 'security-phone-intro']],
  ])('asks for %s', async (_what, pending, channels, activeChannels, decision, expected) => {
    await start(pending, channels, activeChannels);
    expect(await walk(decision)).toEqual(expected);
  });

  it('never passes over agreements that are slow or fail to open, nor by what an earlier page hears', async () => {
    await start(['AGREEMENTS']);
    await run(new OnboardingFlowNext());
    expect(pages.url).toBe('/onboarding/agreements-intro');

    let fail: (reason: Error) => void = () => undefined;
    open.mockImplementationOnce(() => new Promise<boolean>((_, reject) => (fail = reject)));
    store.dispatch(new OnboardingFlowNext()).subscribe({ error: () => undefined });
    await run(new OnboardingFlowNext());
    expect(open.mock.calls.map(([url]) => url)).not.toContain('/final');
    fail(new Error('not loaded'));
    await settled();
    expect(store.selectSnapshot(OnboardingFlowState.getCurrentStep)?.name).toBe('agreements-intro');

    await run(new OnboardingFlowSetSkip2faStatus(TRY_LATER));
    expect(pages.url).toBe('/onboarding/agreements-intro');
    await run(new OnboardingFlowNext());
    expect(pages.url).toBe('/onboarding/agreements');
    await run(new OnboardingFlowNext());
    expect(pages.url).toBe('/final');
  });
});
