import { TestBed } from '@angular/core/testing';
import { UpdateFormValue, withNgxsFormPlugin } from '@ngxs/form-plugin';
import { provideStore, Store } from '@ngxs/store';
import { of, Subject } from 'rxjs';
import { UserState } from '@app/server/session/user.state';
import { WebApiService } from '@app/server/web-api/web-api.service';
import {
  LEGACY_CASH_ACCOUNT_BANK_DETAILS_FORM,
  LegacyCashAccountLegacyCashAccountBankSearch as BankSearch,
  LegacyCashAccountRequestLegacyCashAccountBankDetails as RequestBankDetails,
} from './legacy-cash-account-bank-details.state';
import {
  LEGACY_CASH_ACCOUNT_NUMBER_FORM,
  LegacyCashAccountAccountNumberSelectedCountryChange as CountryChange,
  LegacyCashAccountNumberState,
  LegacyCashAccountRequestLegacyCashAccountNumber as RequestNumber,
  LegacyCashAccountResetLegacyCashAccountNumber as ResetNumber,
} from './legacy-cash-account-number.state';
import { getLegacyCashAccountSummaryDetails } from './legacy-cash-account-summary';
import { LegacyCashAccountRequestLegacyCashAccountSummary as RequestSummary } from './legacy-cash-account-summary.state';
import {
  LegacyCashAccountEndpoint as Endpoint,
  type LegacyBankAccount,
  type LegacyCashAccountAnswer,
} from './legacy-cash-account-wizard';
import { legacyCashAccountStates } from './legacy-cash-account.state';

const countries = ['CH', 'DE', 'CA'].map((code) => ({ code, name: code }));
const currencies = ['CHF', 'EUR'].map((code) => ({ code, name: code }));
const ibanInfo = { countryCurrencies: { CH: ['CHF'], DE: ['EUR'], CA: ['CAD'] } };

describe('entry of a cash account in own forms', () => {
  let store: Store;
  const post = vi.fn();
  const answerWith = (answer: LegacyCashAccountAnswer) => post.mockReset().mockReturnValue(of(answer));
  const formAt = (path: string) => path.split('.').reduce((part, name) => part[name], store.snapshot()).model;
  const enter = (path: string, value: object) =>
    store.dispatch(new UpdateFormValue({ path, value: { ...formAt(path), ...value } }));

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideStore([UserState, ...legacyCashAccountStates], withNgxsFormPlugin()),
        { provide: WebApiService, useValue: { post } },
      ],
    });
    store = TestBed.inject(Store);
    store.reset({ ...store.snapshot(), user: { participant: { locationCountry: countries[0] } } });
  });

  it.each([
    ['a new account begins at home', undefined, {}, 'CH', 'CHF', false],
    ['its own country stays', '7', { country: countries[1], accountCurrency: currencies[0] }, 'DE', 'CHF', true],
    ['without a country it can be given one', '7', {}, 'CH', 'CHF', false],
    ['its country is no longer offered', '7', { country: { code: 'US', name: 'US' } }, null, null, false],
  ] as [string, string | undefined, LegacyBankAccount, string | null, string | null, boolean][])(
    '%s',
    (_, id, bankAccount, accountCountry, accountCurrency, isReadonly) => {
      answerWith({ bankAccount, countries, currencies, ibanInfo });
      store.dispatch(new RequestNumber(id));
      store.dispatch(new ResetNumber());
      expect(formAt(LEGACY_CASH_ACCOUNT_NUMBER_FORM)).toMatchObject({ accountCountry, accountCurrency });
      expect(store.selectSnapshot(LegacyCashAccountNumberState.isAccountCountryReadonly)).toBe(isReadonly);
    },
  );

  it('proposes the currency of another country, or none where that is not offered', () => {
    answerWith({ countries, currencies, ibanInfo });
    store.dispatch([new RequestNumber(), new ResetNumber()]);
    const currencyAfter = (change: object) => {
      enter(LEGACY_CASH_ACCOUNT_NUMBER_FORM, change);
      store.dispatch(new CountryChange());
      return formAt(LEGACY_CASH_ACCOUNT_NUMBER_FORM).accountCurrency;
    };
    expect(currencyAfter({ accountCountry: 'DE', accountCurrency: 'CHF' })).toBe('EUR');
    expect(currencyAfter({ accountCountry: 'CA' })).toBeNull();
  });

  describe('with a bank search', () => {
    let search: Subject<LegacyCashAccountAnswer>;
    const bankOf = (swiftId: string) => ({ swiftId, bankName: `Bank ${swiftId}`, bankCode: '007' });

    beforeEach(() => {
      answerWith({ bankAccount: { furtherCreditInfo: { accountNumber: ' ' } } });
      store.dispatch(new RequestBankDetails());
      enter(LEGACY_CASH_ACCOUNT_BANK_DETAILS_FORM, { swiftId: 'AAA', bankName: 'Typed' });
      search = new Subject();
      post.mockReset().mockReturnValue(search);
      store.dispatch(new BankSearch()).subscribe({ error: () => undefined });
      post.mockReturnValue(of({}));
    });

    it('waits for the answer before the form is sent', () => {
      store.dispatch(new RequestSummary());
      expect(post).toHaveBeenCalledTimes(1);
      search.next({ bankList: { entries: [bankOf('AAAXXX')] } });
      search.complete();
      expect(post.mock.calls[1].slice(1)).toMatchObject([
        Endpoint.VERIFY,
        {
          bankAccount: {
            bank: bankOf('AAAXXX'),
            correspondentBank: null,
            correspondentBankAccountNumber: null,
            furtherCreditInfo: { accountNumber: null, accountName: null },
          },
        },
      ]);
    });

    it.each([
      ['several banks', () => search.next({ bankList: { entries: [bankOf('AAA1'), bankOf('AAA2')] } })],
      ['no list', () => search.next({})],
      ['a failure', () => search.error(new Error('no'))],
    ])('sends the form as it stands after %s', (_, end) => {
      store.dispatch(new RequestSummary());
      end();
      search.complete();
      expect(post.mock.calls[1][2].bankAccount.bank).toMatchObject({ swiftId: 'AAA', bankName: 'Typed' });
    });

    it('drops the answer for a code that has been changed since', () => {
      enter(LEGACY_CASH_ACCOUNT_BANK_DETAILS_FORM, { swiftId: 'BBB' });
      search.next({ bankList: { entries: [bankOf('AAAXXX')] } });
      expect(formAt(LEGACY_CASH_ACCOUNT_BANK_DETAILS_FORM)).toMatchObject({ swiftId: 'BBB', bankName: 'Typed' });
    });
  });

  it('leaves out of the summary what is empty, blank or not offered', () => {
    const [account, holder, ...others] = getLegacyCashAccountSummaryDetails({
      enableFurtherCreditSection: true,
      bankAccount: {
        accountCurrency: { code: 'CHF', name: 'Swiss franc', symbol: null },
        beneficiaryAddress: {
          region: { $type: 'AnonymizableOfString', value: null },
          street: [{ displayValue: '••12' }, null, { value: '' }, { value: 'Flat 3' }],
        },
        furtherCreditInfo: { accountNumber: ' ', accountName: 'Somebody' },
        correspondentBank: { bankName: 'Not offered' },
      },
    });
    expect(account.entries.map(({ value }) => value)).toEqual(['Swiss franc (CHF)']);
    expect(holder).toMatchObject({ title: null, entries: [{ value: '••12, Flat 3' }] });
    expect(others).toEqual([{ title: 'bankAccounts.title.BankDetails', entries: [] }]);
  });
});
