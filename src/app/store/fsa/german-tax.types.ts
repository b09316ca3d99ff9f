import type { FsaRequestStatus, FsaRequestType } from '@app/base/enums';
import { DeepCopy } from '@app/base/types';
import type { AnonymizableOfString, Country, Currency, ServerMessage, ServerRecord, Value } from '@app/base/types';
import type { SpouseTinInfo, TinInfo } from '../bank-accounts/taxpayer';

/** One request of the allowance. The server sends its amounts as plain numbers, the client keeps them as money. */
export interface FsaInfo<Money = Value> extends ServerRecord {
  baseYear?: number | null;
  requestedType?: FsaRequestType | null;
  requestedAmount?: Money | null;
  rollover?: boolean | null;
  rolloverAmount?: Money | null;
  rolloverRequestedType?: FsaRequestType | null;
  confirmedAmount?: Money | null;
  remainingAmount?: Money | null;
  usedAmount?: Money | null;
  /** None while nothing was requested. */
  fsaRequestStatus?: FsaRequestStatus | keyof typeof FsaRequestStatus | null;
  newEntry?: boolean | null;
  name?: AnonymizableOfString | string | null;
  country?: Country | null;
}

export interface FsaSpouse extends SpouseTinInfo {
  name?: AnonymizableOfString | string | null;
}

/** Each call answers with the members that its step needs. */
export interface GermanTaxResponse<Money = Value> extends ServerRecord {
  messages?: { entries?: ServerMessage[] | null } | null;
  fsaInfo?: FsaInfo<Money> | null;
  fsaSingleLimit?: Value | null;
  fsaJointLimit?: Value | null;
  compCurrency?: Currency | null;
  participantEligible?: boolean | null;
  submissionBlocked?: boolean | null;
  /** Between these no request can be submitted. */
  submissionBlockingStartDate?: Date | null;
  submissionBlockingEndDate?: Date | null;
  hasOpenTransactions?: boolean | null;
  prevReqAmount?: Money | null;
  fsaRmngAmtCalc?: Money | null;
  tinInfo?: TinInfo | null;
  spouseTinInfo?: FsaSpouse | null;
  joint?: boolean | null;
  tinAvailable?: boolean | null;
  spouseTinAvailable?: boolean | null;
  tinRequired?: boolean | null;
}

/** As the server sends it. */
export type GermanTaxAnswer = GermanTaxResponse<number>;

/** Gives the plain amounts of an answer their currency; the answer itself stays as it is. */
export function wrapFsaAmounts(answer: GermanTaxAnswer): GermanTaxResponse {
  const { compCurrency, fsaInfo, prevReqAmount, fsaRmngAmtCalc, ...rest } = DeepCopy(answer);
  const precision = compCurrency?.precision === undefined ? 10 : compCurrency.precision;
  const wrap = (amount: number | null | undefined): Value | null | undefined =>
    amount === null || amount === undefined ? amount : { amount, precision, unit: compCurrency };
  return {
    ...rest,
    compCurrency,
    prevReqAmount: wrap(prevReqAmount),
    fsaRmngAmtCalc: wrap(fsaRmngAmtCalc),
    fsaInfo: fsaInfo && {
      ...fsaInfo,
      requestedAmount: wrap(fsaInfo.requestedAmount),
      usedAmount: wrap(fsaInfo.usedAmount),
      remainingAmount: wrap(fsaInfo.remainingAmount),
      rolloverAmount: wrap(fsaInfo.rolloverAmount),
      confirmedAmount: wrap(fsaInfo.confirmedAmount),
    },
  };
}
