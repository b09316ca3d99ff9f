import { message, Refusal } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import { type Award, moduleIdOf, type Plan } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import { quantityOf } from '../participants/valuation.ts';
import type { Call, Services } from '../services.ts';
import {
  availableQuantity,
  distribute,
  type Draft,
  draftOf,
  kindOf,
  orderedQuantity,
  chosenPosition,
  positionsOf,
  type ProductType,
  productTypes,
  startDraft,
  tradablePlans,
  type TransactionType,
} from './draft.ts';
import { orderAnswer } from './order-answer.ts';
import { agreement, confirmation, distribution, review, submit, type SubmitRequest } from './submission.ts';
import { tradeGroup } from './trade-group.ts';

interface Amount {
  id: string;
  amount: number;
}

interface OrderRequest {
  limitPrice: number | null;
  goodTillDate: string | null;
  tradingLocation: string | null;
  totalQuantity: number | null;
  allocationQuantities: Amount[] | null;
  groupQuantities?: Amount[] | null;
}

interface ProductsRequest {
  planId?: string;
  planModuleId?: string;
  initProductType?: Plan['category'];
}

/** Selling, exercising and transferring, step by step. */
export function register(services: Services): void {
  const controller = 'orderEntry';
  services.post<ProductsRequest>(controller, 'products', products);
  services.post<{ productType: ProductType }>(controller, 'transactions', transactions);
  services.post<{ transactionType: TransactionType }>(controller, 'groups', groups);
  services.post<{ groupId: string }>(controller, 'details', details);
  services.post<OrderRequest>(controller, 'simulate', simulate);
  services.post<OrderRequest>(controller, 'verify', verify);
  services.post<SubmitRequest>(controller, 'distribution', distribution);
  services.post(controller, 'review', review);
  services.get(controller, 'agreement', agreement);
  services.post<SubmitRequest>(controller, 'submit', submit, { types: ['OrderEntryRequest'] });
  services.post(controller, 'confirmation', confirmation);
  services.post(controller, 'requestApproval', ({ participant }) => {
    participant.trading.approval = 'requested';
  });
}

function products({ participant, session, body }: Call<ProductsRequest>) {
  demandApproval(participant);
  const { say } = displayTexts(participant);
  const { planModuleId, planId = null, initProductType: category = null } = body;
  const plan = participant.holdings.plans.find(({ id }) => moduleIdOf(id) === planModuleId);
  const from = { planId: planModuleId ? (plan?.id ?? planModuleId) : planId, category };
  const categories = new Set(tradablePlans(participant, startDraft(session, from)).map(({ category }) => category));
  const names = { SHARES: say('shares', 'Aktien'), OPTIONS: say('options', 'Optionen') };
  const entries = (['SHARES', 'OPTIONS'] as const)
    .filter((category) => categories.has(category))
    .map((category) => ({ productType: productTypes[category], name: names[category] }));
  const nothing = message(
    say('You have nothing that you can trade.', 'Sie besitzen nichts, womit Sie handeln können.'),
  );
  return {
    entries,
    messages: entries.length > 0 ? null : { entries: [{ ...nothing, type: 'WARNING' }] },
    transactionAllowed: entries.length > 0,
  };
}

function demandApproval(participant: Participant): void {
  const { say } = displayTexts(participant);
  const { approval } = participant.trading;
  if (approval === 'needed') {
    throw new Refusal(409, {
      type: 'PRE_TRADE_REQUEST_APPROVAL',
      title: say('Your employer has to approve', 'Ihr Arbeitgeber muss zustimmen'),
      message: say('You can trade once you have an approval.', 'Mit einer Freigabe können Sie handeln.'),
    });
  }
  if (approval === 'requested') {
    throw new Refusal(409, {
      type: 'PRE_TRADE_AWAITING_APPROVAL',
      title: say('Your request is being looked at', 'Ihre Anfrage wird geprüft'),
      message: say('You can trade once it has been approved.', 'Sobald sie freigegeben ist, können Sie handeln.'),
    });
  }
}

function transactions({ participant, session, body }: Call<{ productType: ProductType }>) {
  const { say } = displayTexts(participant);
  const draft = Object.assign(draftOf(session), { productType: body.productType });
  return {
    entries:
      draft.productType === 'OPTION'
        ? [{ transactionType: 'EXERCISE_AND_SELL', name: say('Exercise and sell', 'Ausüben und verkaufen') }]
        : [
            { transactionType: 'SELL', name: say('Sell', 'Verkaufen') },
            { transactionType: 'TRANSFER', name: say('Transfer', 'Übertragen') },
          ],
    messages: null,
    transactionAllowed: true,
  };
}

function groups({ participant, session, body }: Call<{ transactionType: TransactionType }>) {
  const draft = Object.assign(draftOf(session), { transactionType: body.transactionType, quantities: new Map() });
  return {
    entries: positionsOf(participant, draft).map((position) => tradeGroup(participant, draft, position)),
    messages: null,
    transactionAllowed: true,
  };
}

function details({ participant, session, body }: Call<{ groupId: string }>) {
  const draft = Object.assign(draftOf(session), {
    shareId: body.groupId,
    limitPrice: null,
    goodTillDate: null,
    quantities: new Map(),
    isReviewed: false,
    submittedId: null,
  });
  orderEverything(participant, draft);
  return orderAnswer(participant, draft);
}

/** Where only everything can be ordered, nobody enters a quantity. */
function orderEverything(participant: Participant, draft: Draft): void {
  const position = chosenPosition(participant, draft);
  if (participant.trading.quantity === 'whole' && position) {
    draft.quantities = new Map(distribute(position.available, availableQuantity(position)));
  }
}

function simulate({ participant, session, body }: Call<OrderRequest>) {
  const draft = draftOf(session);
  const position = chosenPosition(participant, draft);
  Object.assign(draft, {
    limitPrice: body.limitPrice,
    goodTillDate: body.goodTillDate?.slice(0, 19) ?? null,
    tradingLocation: body.tradingLocation,
    isReviewed: false,
  });
  const available = position?.available ?? [];
  if (body.allocationQuantities?.length) {
    draft.quantities = new Map(body.allocationQuantities.map(({ id, amount }) => [id, amount]));
  } else if (body.groupQuantities?.length) {
    draft.quantities = new Map(
      body.groupQuantities.flatMap(({ id, amount }) =>
        distribute(
          available.filter((award) => kindOf(award) === id),
          amount,
        ),
      ),
    );
  } else if (body.totalQuantity !== null) {
    draft.quantities = new Map(distributeTotal(participant, available, body.totalQuantity));
  }
  orderEverything(participant, draft);
  return orderAnswer(participant, draft);
}

/** Where the kinds are added up, one is used up before the next. */
function distributeTotal({ trading }: Participant, available: Award[], total: number) {
  const purchased = available.filter((award) => kindOf(award) === 'PURCHASED');
  if (trading.quantity !== 'free-in-kinds' || purchased.length === 0 || purchased.length === available.length) {
    return distribute(available, total);
  }
  const granted = available.filter((award) => !purchased.includes(award));
  const ofPurchased = Math.min(total, quantityOf(purchased));
  return [...distribute(purchased, ofPurchased), ...distribute(granted, total - ofPurchased)];
}

function verify(call: Call<OrderRequest>) {
  const { participant, session } = call;
  const { say } = displayTexts(participant);
  const answer = simulate(call);
  const draft = draftOf(session);
  const position = chosenPosition(participant, draft);
  const isLarge = !!position && orderedQuantity(draft) * 2 > availableQuantity(position);
  return {
    ...answer,
    acknowledgement:
      participant.trading.asksAboutLargeOrders && answer.transactionAllowed && isLarge
        ? {
            title: say('A large order', 'Ein grosser Auftrag'),
            text: say(
              'This is more than half of what you have. Do you want to go on?',
              'Das ist mehr als die Hälfte Ihres Bestands. Möchten Sie fortfahren?',
            ),
            denyAction: say('Change it', 'Ändern'),
            confirmAction: say('Go on', 'Fortfahren'),
          }
        : null,
  };
}
