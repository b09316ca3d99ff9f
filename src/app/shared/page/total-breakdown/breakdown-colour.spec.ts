import { breakdownColour } from './breakdown-colour';

describe('colour of a part', () => {
  it.each([
    ['plan1-group2-entry1', 'hsl(313.25 49.04% 30.78%)'],
    ['plan1-group2-entry2', 'hsl(313.25 49.04% 60.78%)'],
    ['plan1-group3-entry3', 'hsl(313.25 49.04% 70.78%)'],
    ['plan3-group6-entry6', 'hsl(15.35 68.25% 100%)'],
    ['plan3-group5-entry5', 'hsl(15.35 68.25% 98.59%)'],
    ['plan1-group7-entry1', null],
    ['available-0', 'var(--available-0)'],
    ['locked-7', 'var(--locked-2)'],
  ])('%s is %s', (cssClass, colour) => {
    expect(breakdownColour(cssClass)).toBe(colour);
  });
});
