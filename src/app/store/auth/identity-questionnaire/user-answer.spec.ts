/*
 * Checks that the first field with a name gives the answer, that false is kept, and that midnight
 * at +01:00 becomes 23:00 of the day before.
 */
import { toUserAnswer } from './user-answer';

const field = (name: string, value: unknown) => ({ formId: 'question', name, value, displayValue: null });

it.each([
  [{}, null],
  [{ hint: field('', 'none'), town: field('town', 'Basel'), street: field('street', 'Ring') }, 'Basel'],
  [{ isMarried: field('isMarried', false) }, false],
  [{ born: field('born', new Date('1985-03-14T00:00:00+01:00')) }, '1985-03-13T23:00:00.000'],
])('the answers %j are sent as %s', (data, answer) => expect(toUserAnswer(data)).toBe(answer));
