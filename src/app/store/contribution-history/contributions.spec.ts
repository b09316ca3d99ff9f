import { groupByYear, toSelectedContribution } from './contributions';

describe('contributions', () => {
  it('stand by year in the order of the server, numbered through, and none is lost', () => {
    const dates = [new Date(2025, 0, 1), new Date(2024, 11, 31), '2025-01-01', null];
    const groups = groupByYear(dates.map((date) => ({ CONTRIBUTION_DATE: date })));
    expect(groups.map(({ title, contributions }) => [title, contributions.map(({ id }) => id)])).toEqual([
      ['2025', [1, 2]],
      ['2024', [3]],
      ['', [4]],
    ]);
  });

  it('show what was really paid, and of the rest what the participant may see', () => {
    const row = { B: 1, CONTRIBUTION_AMOUNT: 5, ACTUAL_CONTRIBUTION_AMOUNT: 4, A: 2, HIDDEN: 3, STATUS_ICON: 'X' };
    const { topAttributes, listAttributes } = toSelectedContribution(row, {
      A: { visible: true },
      B: { visible: true },
    });
    expect(topAttributes.amount).toEqual({ title: 'ACTUAL_CONTRIBUTION_AMOUNT', value: 4 });
    expect(listAttributes.map(({ title }) => title)).toEqual(['B', 'A']);
    expect(toSelectedContribution(row).listAttributes).toEqual([]);
  });
});
