import { parseAnswer } from './parse-answer';

describe('an answer', () => {
  it('leaves missing records out of lists, unless their place counts', () => {
    const body = {
      entries: [null, { id: 1, costs: [{ amount: 5 }, null], address: { street: [{ value: 'A' }, null] } }],
      messages: { entries: [null] },
      group: { total: [null, { text: 'in dollars' }], limit: null },
      steps: ['A', null, 'B'],
    };
    expect(parseAnswer(JSON.stringify(body))).toEqual({
      answer: {
        entries: [{ id: 1, costs: [{ amount: 5 }], address: { street: [{ value: 'A' }, null] } }],
        messages: { entries: [] },
        group: { total: [null, { text: 'in dollars' }], limit: null },
        steps: ['A', null, 'B'],
      },
    });
  });
});
