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
