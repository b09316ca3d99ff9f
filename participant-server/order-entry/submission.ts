import { message } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import { moduleIdOf } from '../participants/holdings.ts';
import { placeOrder, type SubmittedOrder } from '../participants/orders.ts';
import type { Participant } from '../participants/participants.ts';
import type { Call } from '../services.ts';
import { day } from '../values.ts';
import { accountList, accountWithId, paymentMethods } from './accounts.ts';
import { chosenPosition, type Draft, draftOf, orderedQuantity, planOf, type Position } from './draft.ts';
import { estimate } from './estimation.ts';
import { orderAnswer } from './order-answer.ts';
import type { tradeGroup } from './trade-group.ts';

export interface SubmitRequest {
  cashAccountId?: string | null;
  depotAccountId?: string | null;
  paymentMethod?: string | null;
  termsAndConditionsAccepted?: boolean;
}

/** Where the proceeds go. */
export function distribution({ participant, session, body }: Call<SubmitRequest>) {
  const draft = draftOf(session);
  draft.cashAccountId = body.cashAccountId || null;
  draft.depotAccountId = body.depotAccountId || null;
  draft.paymentMethod = body.paymentMethod ?? null;
  draft.isReviewed = false;
  return withAccounts(participant, draft);
}

function withAccounts(participant: Participant, draft: Draft) {
  if (draft.transactionType === 'TRANSFER') {
    const depotAccounts = accountList(participant, 'DEPOT', draft.depotAccountId);
    return { ...orderAnswer(participant, draft), depotAccounts };
  }
  const account = accountWithId(participant, 'CASH', draft.cashAccountId);
  const allowedPaymentMethods = paymentMethods(participant, account);
  const isAllowed = allowedPaymentMethods.some(({ paymentMethod }) => paymentMethod === draft.paymentMethod);
  draft.paymentMethod = isAllowed ? draft.paymentMethod : account ? allowedPaymentMethods[0].paymentMethod : null;
  return {
    ...orderAnswer(participant, draft),
    cashAccounts: accountList(participant, 'CASH', draft.cashAccountId),
    allowedPaymentMethods,
    paymentMethod: draft.paymentMethod,
  };
}

export function review({ participant, session }: Call) {
  const draft = draftOf(session);
  draft.isReviewed = true;
  const answer = withAccounts(participant, draft);
  const group = answer.group && withOrderedOnly(participant, answer.group);
  return { ...answer, group, allowSendToMarketOption: true, twoFaRequired: false };
}

/** Lists only the awards that the order takes something from, with what it takes. */
function withOrderedOnly(participant: Participant, group: ReturnType<typeof tradeGroup>) {
  const { say } = displayTexts(participant);
  const ordered = { attributeName: 'inputQuantity', displayName: say('Ordered', 'Bestellt'), visible: true };
  const columns = [...group.tableMetaData.columns.slice(0, -1), ordered];
  return {
    ...group,
    entries: group.entries.filter(({ inputQuantity }) => inputQuantity.amount > 0),
    tableMetaData: { ...group.tableMetaData, columns },
  };
}

export function agreement({ participant }: Call<undefined>) {
  const { say } = displayTexts(participant);
  const content = say(
    '<h3>Order agreement</h3><p>I instruct Talvor Securities AG to carry out this order on my behalf and at my cost. Once it has been sent to the market, it may no longer be possible to cancel it.</p>',
    '<h3>Auftragsvereinbarung</h3><p>Ich beauftrage die Talvor Securities AG, diesen Auftrag auf meine Rechnung auszuführen. Sobald er an die Börse weitergeleitet ist, lässt er sich möglicherweise nicht mehr widerrufen.</p>',
  );
  const acceptance = {
    $type: 'BooleanField',
    name: 'ACCEPT_FORM_CONDITIONS',
    label: say('I accept', 'Ich akzeptiere'),
  };
  return { sections: { AGREEMENT: { mode: 'SEQUENTIAL', content, fields: [acceptance] } }, financialInstitution: null };
}

/** Takes an order that has been reviewed, with the very accounts that the participant saw. Sent twice, it is two orders. */
export function submit({ participant, session, body }: Call<SubmitRequest>) {
  const draft = draftOf(session);
  const answer = orderAnswer(participant, draft);
  const refusal = findObstacle(participant, draft, body);
  const position = chosenPosition(participant, draft);
  if (refusal || !position || !answer.transactionAllowed) {
    return { ...answer, messages: { entries: [...answer.messages.entries, ...(refusal ? [message(refusal)] : [])] } };
  }
  const order = toSubmittedOrder(participant, draft, position);
  placeOrder(participant, order);
  draft.submittedId = order.id;
  return { ...answer, summary: { ...answer.summary, orderReference: order.id, details: [] } };
}

function findObstacle(participant: Participant, draft: Draft, body: SubmitRequest): string | null {
  const { say } = displayTexts(participant);
  if (orderedQuantity(draft) <= 0) {
    return say('The order has no quantity.', 'Der Auftrag hat keine Anzahl.');
  }
  const isShares = draft.transactionType === 'TRANSFER';
  const account = isShares
    ? accountWithId(participant, 'DEPOT', draft.depotAccountId)
    : accountWithId(participant, 'CASH', draft.cashAccountId);
  const named = isShares ? body.depotAccountId : body.cashAccountId;
  const isOtherAccount = account && account.id !== named;
  const isOtherMethod = !isShares && draft.paymentMethod !== (body.paymentMethod ?? null);
  return !draft.isReviewed || isOtherAccount || isOtherMethod || !body.termsAndConditionsAccepted
    ? say(
        'The order has changed. Please check it again.',
        'Der Auftrag hat sich geändert. Bitte prüfen Sie ihn erneut.',
      )
    : null;
}

function toSubmittedOrder(participant: Participant, draft: Draft, { share, available }: Position): SubmittedOrder {
  const { grossValue, costs, netValue, currency, price, proceeds } = estimate(participant, draft)!;
  const allocations = available
    .map(({ id }) => ({ awardId: id, quantity: draft.quantities.get(id) ?? 0 }))
    .filter(({ quantity }) => quantity > 0);
  const [largest] = [...allocations].sort((one, other) => other.quantity - one.quantity);
  const plan = planOf(
    participant,
    available.find(({ id }) => id === largest.awardId)!,
  );
  const isTransfer = draft.transactionType === 'TRANSFER';
  return {
    id: `${participant.userId.slice(-3)}-${1001 + participant.orders.length}`,
    transactionType: draft.transactionType,
    status: 'SENT',
    submittedAt: day().replace('00:00:00', new Date().toTimeString().slice(0, 8)),
    planId: plan.id,
    planName: plan.name,
    shareId: share.id,
    shareName: share.name,
    allocations,
    quantity: orderedQuantity(draft),
    currency,
    price,
    limitPrice: draft.limitPrice,
    goodTillDate: draft.goodTillDate,
    tradingLocation: draft.tradingLocation ?? '',
    grossValue,
    costs,
    netValue,
    proceeds,
    cashAccountId: isTransfer ? null : (accountWithId(participant, 'CASH', draft.cashAccountId)?.id ?? null),
    depotAccountId: isTransfer ? (accountWithId(participant, 'DEPOT', draft.depotAccountId)?.id ?? null) : null,
    paymentMethod: draft.paymentMethod,
  };
}

/** Confirms the order with the figures it was submitted with. */
export function confirmation({ participant, session }: Call) {
  const { say } = displayTexts(participant);
  const { submittedId, productType, transactionType } = draftOf(session);
  const order = participant.orders.find(({ id }) => id === submittedId);
  if (!order) {
    return { messages: { entries: [message(say('There is no order.', 'Es gibt keinen Auftrag.'))] } };
  }
  return {
    messages: null,
    transactionAllowed: true,
    confirmation: {
      title: say('Your order has been submitted', 'Ihr Auftrag ist erteilt'),
      text: say('<p>You will find it among your transactions.</p>', '<p>Sie finden ihn bei Ihren Transaktionen.</p>'),
      type: transactionType,
    },
    summary: {
      orderReference: order.id,
      details: [
        { label: 'orderEntry.label.AllocationVehicle', value: order.shareName },
        { label: 'orderEntry.label.Quantity', value: order.quantity },
      ],
    },
    request: {
      productType,
      transactionType,
      planModuleId: moduleIdOf(order.planId),
      planId: order.planId,
    },
    paymentInstructionForm: null,
  };
}
