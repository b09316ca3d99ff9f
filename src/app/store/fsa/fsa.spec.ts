import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { UpdateFormValue, withNgxsFormPlugin } from '@ngxs/form-plugin';
import { provideStore, Store } from '@ngxs/store';
import { of } from 'rxjs';
import { BootState } from '@app/server/boot/boot.state';
import { CapabilitiesState } from '@app/server/session/capabilities.state';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { FSA_DETAILS_FORM, FsaDetailsState, FsaRequestFsaDetails } from './fsa-details.state';
import { FsaEntryDetailsState, FsaRefreshDetails, FsaRequestFsaEntryDetails } from './fsa-entry-details.state';
import { FSA_TAXPAYER_FORM, FsaRequestTaxpayerDetails, FsaTaxpayerDetailsState } from './fsa-taxpayer-details.state';
import { fsaStates } from './fsa.state';
import { type GermanTaxAnswer, wrapFsaAmounts } from './german-tax.types';

describe('the German tax allowance', () => {
  let store: Store;
  const get = vi.fn();
  const post = vi.fn();
  const signIn = (legalEntity: string, value: string | null) =>
    store.reset({
      ...store.snapshot(),
      boot: { legalEntity },
      capabilities: { capabilities: [{ name: 'GERMAN_TAX_GET', value }] },
    });
  const fetch = (answer: GermanTaxAnswer) => {
    get.mockReturnValue(of(answer));
    store.dispatch(new FsaRequestFsaEntryDetails());
  };

  beforeEach(() => {
    get.mockReset();
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: WebApiService, useValue: { get, post } },
        provideStore([BootState, CapabilitiesState, FsaEntryDetailsState, ...fsaStates], withNgxsFormPlugin()),
        { provide: BootState, useValue: {} },
      ],
    });
    store = TestBed.inject(Store);
    signIn('KOR_Germany', 'TRUE');
  });
  afterEach(() => vi.useRealTimers());

  it('is asked for only where there is one', () => {
    for (const [entity, value] of [
      ['KOR_France', 'TRUE'],
      ['KOR_Germany', 'NONE'],
      ['KOR_Germany', null],
    ] as const) {
      signIn(entity, value);
      store.dispatch(new FsaRequestFsaEntryDetails());
    }
    signIn('KOR_Germany', 'TRUE');
    store.dispatch(new FsaRefreshDetails());
    expect(get).not.toHaveBeenCalled();
    fetch({ participantEligible: true });
    store.dispatch(new FsaRefreshDetails());
    expect(get).toHaveBeenCalledTimes(2);
  });

  it('can be requested until the moment at which the window closes, and again once it has opened', () => {
    const [start, end] = [new Date(2026, 0, 1, 9), new Date(2026, 0, 15, 9)];
    const at = (moment: Date, offset = 0) => {
      vi.useFakeTimers({ now: moment.getTime() + offset });
      fetch({ participantEligible: true, submissionBlockingStartDate: start, submissionBlockingEndDate: end });
      return [
        FsaEntryDetailsState.canAddFsa,
        FsaEntryDetailsState.isFsaWithinBlockingDuration,
        FsaEntryDetailsState.isFsaDeadlineApproaching,
      ].map((selector) => store.selectSnapshot(selector));
    };
    expect(at(start, -1)).toEqual([true, false, true]);
    expect(at(start)).toEqual([false, true, false]);
    expect(at(end)).toEqual([false, true, false]);
    expect(at(end, 1)).toEqual([true, false, false]);
    expect(store.selectSnapshot(FsaEntryDetailsState.fsaAllowedSubmissionEndDate)).toEqual(new Date(2025, 11, 31, 9));
    expect(store.selectSnapshot(FsaEntryDetailsState.fsaAllowedSubmissionStartDate)).toEqual(new Date(2026, 0, 16, 9));
  });

  it('has amounts with their currency, without a change to the answer', () => {
    const compCurrency = { $type: 'Currency', code: 'EUR', precision: 100 };
    const answer: GermanTaxAnswer = { compCurrency, fsaInfo: { usedAmount: 0, requestedAmount: 801.5 } };
    expect(wrapFsaAmounts(answer).fsaInfo).toMatchObject({
      usedAmount: { amount: 0, precision: 100, unit: compCurrency },
      requestedAmount: { amount: 801.5 },
    });
    expect(answer.fsaInfo?.requestedAmount).toBe(801.5);
    expect(wrapFsaAmounts({ fsaInfo: { usedAmount: 1 } }).fsaInfo?.usedAmount?.precision).toBe(10);
  });

  it('is sent as numbers, and without a repetition that was switched off', () => {
    post.mockReturnValue(of({ fsaInfo: { requestedAmount: 0, rolloverAmount: 500, baseYear: 2026 } }));
    store.dispatch(new FsaRequestFsaDetails());
    const { model } = store.snapshot().fsa.fsaDetails.form;
    expect(model).toMatchObject({ requestedAmount: null, rolloverAmount: 500, rollover: false });
    const value = { ...model, requestedAmount: '800.50' };
    store.dispatch(new UpdateFormValue({ path: FSA_DETAILS_FORM, value }));
    expect(store.selectSnapshot(FsaDetailsState.getRequestPayload).fsaInfo).toMatchObject({
      requestedAmount: 800.5,
      rolloverAmount: null,
      requestedType: 'SINGLE',
      rolloverRequestedType: 'SINGLE',
    });
  });

  it.each([
    [{ tinRequired: false }, true],
    [{ tinRequired: true, tinAvailable: true }, true],
    [{ tinRequired: true, tinAvailable: true, joint: true }, false],
    [{ tinRequired: true, tinAvailable: true, joint: true, spouseTinAvailable: true }, true],
    [{ tinRequired: true, joint: true, spouseTinAvailable: true }, false],
  ])('%o passes over the tax numbers: %s', (answer, canSkip) => {
    post.mockReturnValue(of(answer));
    store.dispatch(new FsaRequestTaxpayerDetails());
    expect(store.selectSnapshot(FsaTaxpayerDetailsState.canSkipTaxpayerDetailsStep)).toBe(canSkip);
  });

  it('keeps the title of the spouse as the server writes it, until another one is chosen', () => {
    const tin = { $type: 'AnonymizableOfString', value: null, displayValue: '••321' };
    post.mockReturnValue(of({ joint: true, spouseTinInfo: { title: 'Mrs', tin } }));
    store.dispatch(new FsaRequestTaxpayerDetails());
    const spouse = () => store.selectSnapshot(FsaTaxpayerDetailsState.getRequestPayload).spouseTinInfo;
    expect(store.snapshot().fsa.fsaTaxpayerDetails.form.model.jointHolderTitle).toBe('Mrs.');
    expect(spouse()).toMatchObject({ title: 'Mrs', tin, tinReenter: tin });
    const value = { jointHolderTitle: 'Mr.', jointHolderTin: '00987654321' };
    store.dispatch(new UpdateFormValue({ path: FSA_TAXPAYER_FORM, value }));
    expect(spouse()).toMatchObject({ title: 'Mr.', tin: { value: '00987654321', displayValue: null } });
  });
});
