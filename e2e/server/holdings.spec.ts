import { expect, test } from '../support/test';
import { Platform } from './platform';

interface Total {
  total: { amount: number };
}

for (const userId of ['10000001', '10000014', '10000015', '10000016']) {
  test(`the portfolios of ${userId} are the sum of their plans and their parts`, async ({ context }) => {
    const platform = new Platform(context.request);
    await platform.boot(userId);
    const { portfolioGroups } = await (await platform.get('services/portfolioSummary/get')).json();
    const { entries: plans } = await (await platform.get('services/planSummary/get')).json();

    const worth = (plan: { entries: { type: string; value: { amount: number } }[] }) =>
      plan.entries.find(({ type }) => type === 'TOTAL')!.value.amount;
    for (const [key, portfolio] of Object.entries<Record<string, Total[]>>(portfolioGroups)) {
      const [{ total }] = portfolio['total'];
      const ofPlans = plans.filter(({ category }: never) => (category === 'PENSION') === (key === 'PENSION_PLAN'));
      expect(ofPlans.reduce((sum: number, plan: never) => sum + worth(plan), 0)).toBeCloseTo(total.amount, 2);
      expect(portfolio['available'][0].total.amount + portfolio['locked'][0].total.amount).toBeCloseTo(total.amount, 2);
    }
  });
}

interface PlanOfServer {
  id: string;
  entries: { type: string; value: { amount: number } }[];
}

for (const userId of ['10000001', '10000014', '10000015']) {
  test(`the plans of ${userId} are the sum of their groups, and those of their holdings`, async ({ context }) => {
    const platform = new Platform(context.request);
    await platform.boot(userId);
    const { entries: plans }: { entries: PlanOfServer[] } = await (
      await platform.get('services/planSummary/get')
    ).json();
    const sumOf = (amounts: number[]) => amounts.reduce((sum, amount) => sum + amount, 0);
    for (const { id, entries } of plans) {
      const plan = await (await platform.post('services/planDetails/get', { id })).json();
      const groups: { totals: { value: { amount: number } }[]; entries: { totals?: object }[] }[] = plan.entries;
      const totals = groups.map((group) => group.totals[0].value.amount);
      expect(sumOf(totals), `groups of ${id}`).toBeCloseTo(entries[0].value.amount, 2);
      groups.forEach((group, index) => {
        const holdings = group.entries
          .flatMap(({ totals: own }) => Object.entries(own ?? {}))
          .filter(([name]) => /^(ESTIMATED_TOTAL|AVAIL_VALUE|LOCKED_VALUE|Your capital)$/.test(name))
          .map(([, total]) => (total.value ?? total).amount);
        expect(sumOf(holdings), `holdings of ${id}`).toBeCloseTo(totals[index], 2);
      });
    }
  });
}
