import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngxs/store';
import { firstValueFrom, of, throwError } from 'rxjs';
import { FeatureFlags } from '@app/base/settings/build-config';
import { PrerequisitesSetBootPrerequisites } from '@app/server/actions/prerequisites.actions';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { PrerequisitesPromptOutstandingPrerequisites } from './prerequisites.actions';
import { PrerequisitesState } from './prerequisites.state';

const pending = (type: string, mandatory = true) => ({ type, status: 'PENDING', mandatory });

describe('the prerequisites', () => {
  const webApi = { get: vi.fn() };
  const navigation = { navigateRoot: vi.fn(async () => true) };
  let store: Store;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: WebApiService, useValue: webApi },
        { provide: NavigationService, useValue: navigation },
        provideStore([PrerequisitesState]),
      ],
    });
    navigation.navigateRoot.mockClear();
    store = TestBed.inject(Store);
  });

  afterEach(() => (FeatureFlags.usTaxForms = true));

  const isPending = (type: string) => store.selectSnapshot(PrerequisitesState.hasPrerequisitePending(type));

  it('hold up a participant when mandatory, security always', () => {
    store.dispatch(
      new PrerequisitesSetBootPrerequisites([
        pending('SECURITY', false),
        pending('AGREEMENTS', false),
        pending('PREFERENCES'),
        { type: 'PERSONAL_DATA', status: 'DONE', mandatory: true },
      ]),
    );
    const types = ['SECURITY', 'AGREEMENTS', 'PREFERENCES', 'PERSONAL_DATA', 'US_TAX_FORM'];
    expect(types.filter(isPending)).toEqual(['SECURITY', 'PREFERENCES']);
  });

  it.each([
    ['both forms', [pending('US_TAX_FORM'), pending('CRS_FATCA_TAX_FORM')], true, ['/flex-forms/crsFatcaTaxForm']],
    ['the US form', [pending('US_TAX_FORM')], true, ['/flex-forms/usTaxForms']],
    ['the US form, switched off', [pending('US_TAX_FORM')], false, []],
    ['an optional form', [pending('CRS_FATCA_TAX_FORM', false)], true, []],
    ['nothing', [], true, []],
  ])('open the tax form that the server now asks for: %s', async (_what, entries, usTaxForms, opened) => {
    FeatureFlags.usTaxForms = usTaxForms;
    store.dispatch(new PrerequisitesSetBootPrerequisites([pending('CRS_FATCA_TAX_FORM')]));
    webApi.get.mockReturnValue(of({ entries }));
    await firstValueFrom(store.dispatch(new PrerequisitesPromptOutstandingPrerequisites()));
    expect((navigation.navigateRoot.mock.calls as unknown[][]).map(([address]) => address)).toEqual(opened);
  });

  it('open nothing when the server cannot be asked', async () => {
    store.dispatch(new PrerequisitesSetBootPrerequisites([pending('CRS_FATCA_TAX_FORM')]));
    const failure = { Message: 'M' };
    webApi.get.mockReturnValue(throwError(() => failure));
    const prompt = firstValueFrom(store.dispatch(new PrerequisitesPromptOutstandingPrerequisites()));
    await expect(prompt).rejects.toMatchObject({ leavesOutcomeOpen: true });
    expect(navigation.navigateRoot).not.toHaveBeenCalled();
    expect(isPending('CRS_FATCA_TAX_FORM')).toBe(true);
  });
});
