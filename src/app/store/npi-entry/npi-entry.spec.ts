/*
 * Runs the data states of the wizard in a real store, with the web API as the one mocked service,
 * and checks mainly what is posted. The helper start loads the user details with the given
 * discrepancies, and sent looks up the request that went to an endpoint. The mocked answers arrive
 * synchronously, so the store can be read right after a dispatch.
 */
import { TestBed } from '@angular/core/testing';
import { withNgxsFormPlugin } from '@ngxs/form-plugin';
import { provideStore, Store } from '@ngxs/store';
import { firstValueFrom, of } from 'rxjs';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LoadingState } from '@app/interaction/loading/loading.state';
import type { NpiCitizenship } from '../npi-details/npi-details';
import { DiscrepancyOptionType, type UserNpiRequest } from './npi-entry';
import { NpiEntryDiscrepanciesState } from './npi-entry-discrepancies.state';
import { NpiEntryIdentityState } from './npi-entry-identity.state';
import { npiEntryStates } from './npi-entry.state';
import {
  NpiEntryLoadIdentity,
  NpiEntryLoadPersonalDetails,
  NpiEntryRequestNpiDiscrepancies,
  NpiEntryRequestNpiEntrySubmission,
  NpiEntrySelectCitizenshipDiscrepancyOption,
  NpiEntrySelectDobDiscrepancyOption,
} from './npi-entry.actions';

/**
 * A held number of which just the masked text is known: the raw value is null.
 */
const masked = { $type: 'AnonymizableOfString', value: null, displayValue: '•••23' };
const citizenship = (code: string, name: string, more: Partial<NpiCitizenship> = {}): NpiCitizenship => ({
  country: { code, name },
  supportsDefaultOnly: false,
  selected: false,
  npiDetails: [
    { type: 'PASS', label: 'Passport', value: null },
    { type: 'CARD', label: 'Card', value: null },
  ],
  ...more,
});
/**
 * The card alone has a value, which is why the row for this country is expected to start with the
 * card.
 */
const held = [
  { type: 'PASS', label: 'Passport', value: null },
  { type: 'CARD', label: 'Card', value: masked },
];
/**
 * The countries are out of alphabetical order on purpose of the sorting test. Two are selected,
 * one supports the default only, and 'ZZ' has no documents.
 */
const userNpiDetails = {
  id: '7',
  dateOfBirth: { $type: 'AnonymizableOfDate', value: null, displayValue: '••1984' },
  citizenships: [
    citizenship('SE', 'Schweden'),
    citizenship('AT', 'Österreich', { selected: true, npiDetails: held }),
    citizenship('DE', 'Deutschland', {
      supportsDefaultOnly: true,
      npiDetails: [{ type: 'CONCAT', label: '', value: null }],
    }),
    citizenship('ZZ', 'Andere', { selected: true, npiDetails: [] }),
  ],
};

describe('the entry of the identifier', () => {
  const webApi = { post: vi.fn() };
  let store: Store;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: WebApiService, useValue: webApi },
        provideStore([LoadingState, ...npiEntryStates], withNgxsFormPlugin()),
      ],
    });
    store = TestBed.inject(Store);
    // The mock is shared by all tests, so calls and answers of the previous one have to go.
    webApi.post.mockReset();
  });

  // Every later post gets this same answer too, until another one is set.
  const start = (discrepancies: object | null) => {
    webApi.post.mockReturnValue(of({ discrepancies, userNpiDetails }));
    store.dispatch(new NpiEntryRequestNpiDiscrepancies());
  };
  // Takes the last matching call, as a test may post to the same endpoint more than once. If there
  // was none, reading the request throws and the test fails.
  const sent = (action: string) =>
    (webApi.post.mock.calls.findLast((call) => call[1] === action)?.[2] as UserNpiRequest).userNpiDetails;
  const option = (type: DiscrepancyOptionType) => ({ type, selected: false });

  it('sends whose word counts, place by place', () => {
    const [user, company] = [citizenship('SE', 'Schweden'), citizenship('AT', 'Österreich')];
    // Months count from 0, so these are 1 May and 5 January 1984.
    const dates = { user: { value: new Date(1984, 4, 1) }, company: { value: new Date(1984, 0, 5) } };
    // The null in the middle shows that places are kept: the last discrepancy is answered under
    // index 2, not 1.
    start({ dateOfBirth: dates, citizenships: [{ user, company }, null, { user, company }] });
    const confirms = () => store.selectSnapshot(NpiEntryDiscrepanciesState.shouldConfirmPersonalDetails);
    expect(confirms()).toBe(true);
    store.dispatch([
      new NpiEntrySelectDobDiscrepancyOption(option(DiscrepancyOptionType.COMPANY)),
      new NpiEntrySelectCitizenshipDiscrepancyOption(option(DiscrepancyOptionType.COMPANY), 0),
      new NpiEntrySelectCitizenshipDiscrepancyOption(option(DiscrepancyOptionType.OTHER), 2),
      new NpiEntryLoadPersonalDetails(),
    ]);
    // Place 0 takes the company's citizenship, place 1 had no discrepancy, and place 2 was
    // answered with OTHER, which yields null.
    expect(sent('details')).toMatchObject({
      id: 'DISCREPANCY_DOB_COMPANY',
      dateOfBirth: dates.company,
      citizenships: [company, null, null],
    });
    // With the company's date chosen there is nothing left to confirm; the answer OTHER below
    // brings the page back.
    expect(confirms()).toBe(false);
    store.dispatch([
      new NpiEntrySelectDobDiscrepancyOption(option(DiscrepancyOptionType.OTHER)),
      new NpiEntryLoadPersonalDetails(),
    ]);
    expect(sent('details')).toMatchObject({ id: '7', dateOfBirth: null });
    expect(confirms()).toBe(true);
  });

  it('does not begin where the citizenships are missing, which it would take away', async () => {
    webApi.post.mockReturnValue(of({ userNpiDetails: { ...userNpiDetails, citizenships: null } }));
    await expect(firstValueFrom(store.dispatch(new NpiEntryRequestNpiDiscrepancies()))).rejects.toMatchObject({
      Message: 'global.error.ApplicationError',
    });
  });

  it('offers countries in order and starts with the citizenships that are held', () => {
    start(null);
    store.dispatch(new NpiEntryLoadIdentity());
    // The entry 'ZZ' is not offered, and the rest is sorted by title.
    const titles = store.selectSnapshot(NpiEntryIdentityState.getCitizenshipList).map(({ title }) => title);
    expect(titles).toEqual(['Deutschland', 'Österreich', 'Schweden']);
    // One row for each selected citizenship. 'ZZ' becomes a row without a country, and the masked
    // card number starts as null.
    expect(store.selectSnapshot(NpiEntryIdentityState.getIdentityEntries)).toEqual([
      { country: 'AT', documentType: 'CARD', documentNumber: null },
      { country: null, documentType: undefined, documentNumber: null },
    ]);
  });

  it('submits each row with one identifier, and nothing of an earlier run', () => {
    start(null);
    // The form is put into a copy of the snapshot, which stands in for a page that was filled in.
    const state = store.snapshot();
    const formEntries = [
      { country: 'AT', documentType: 'CARD', documentNumber: null },
      { country: 'SE', documentType: 'PASS', documentNumber: 'X1' },
      { country: 'DE', documentType: '', documentNumber: null },
    ];
    const npiEntryIdentity = { ...state.npiEntry.npiEntryIdentity, form: { model: { formEntries } } };
    store.reset({ ...state, npiEntry: { ...state.npiEntry, npiEntryIdentity } });
    store.dispatch(new NpiEntryRequestNpiEntrySubmission());
    // The identity check, not mere equality, proves that both posts got the same request.
    expect(sent('submit')).toBe(sent('summary'));
    expect(sent('submit').dateOfBirth).toEqual(userNpiDetails.dateOfBirth);
    // An untouched row keeps its masked card, the entered 'X1' lands on the passport alone, and
    // the country with the default only sends 'CONCAT'.
    expect(
      sent('submit').citizenships.map((entry) =>
        entry?.npiDetails.map(({ value }) => value?.value ?? value?.displayValue),
      ),
    ).toEqual([[undefined, '•••23'], ['X1', undefined], ['CONCAT']]);

    // A new start drops the form, so the selected citizenships are sent as they are held.
    start(null);
    store.dispatch(new NpiEntryRequestNpiEntrySubmission());
    expect(sent('submit').citizenships.map((entry) => entry?.country.code)).toEqual(['AT', 'ZZ']);
  });
});
