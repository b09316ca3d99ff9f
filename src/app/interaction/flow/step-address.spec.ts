import { DefaultUrlSerializer } from '@angular/router';
import { fromStepAddress, toStepAddress } from './step-address';

it.each(['Überweisung (CHF/EUR)?', '100 % #1 ~ "now"; a=b&c+d', '..', 'a.b', '選擇 😀', 'a/b\\c|d:e@f!'])(
  'a step named "%s" has an address of one part that the router leaves alone',
  (title) => {
    const address = `/dynamic-task/${toStepAddress(title)}`;
    const tree = new DefaultUrlSerializer().parse(address);
    expect(tree.toString()).toBe(address);
    expect(tree.root.children['primary'].segments.map(({ path }) => fromStepAddress(path))).toEqual([
      'dynamic-task',
      title,
    ]);
  },
);

it('plain keys stand in the address as they are, and a spoilt address is no error', () => {
  expect(toStepAddress('QUESTION_1-b')).toBe('QUESTION_1-b');
  expect(fromStepAddress('100~')).toBe('100~');
});
