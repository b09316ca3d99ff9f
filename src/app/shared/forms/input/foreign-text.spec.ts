import { cutText } from './foreign-text';

it.each([
  ['CH93 0076 2011 6238 5295 7', 21, 'CH9300762011623852957'],
  ['370 400 44', 8, '37040044'],
  ['RUE DE LA GARE 12-14 75001 PARIS', 30, 'RUE DE LA GARE 12-14 75001 PAR'],
])('%s, cut to %i characters, is %s', (text, maxLength, kept) => {
  expect(cutText(text, maxLength)).toBe(kept);
});
