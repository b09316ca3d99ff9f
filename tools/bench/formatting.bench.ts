import { pathToFileURL } from 'node:url';
import { Globalization, ToString, UnboxDates } from '../../src/app/base/formatting';
import { answerText } from './answer';

export interface Measured {
  name: string;
  milliseconds: number;
  /** The platform's own operation on the same data. */
  platformMilliseconds: number;
  ratio: number;
  bar: number;
}

const ROUNDS = 15;
const AMOUNTS = 100_000;
const ANSWER_SIZE = 5_000_000;

/** Times the display of amounts and the dates of a large answer against what the platform needs for the same. */
export function measureFormatting(): Measured[] {
  return [measureAmounts(), measureAnswerDates()];
}

function measureAmounts(): Measured {
  Globalization.GlobalizationInfo = { ...Globalization.GlobalizationInfo, numberGroupSeparator: ',' };
  const unit = { $type: 'Currency', code: 'CHF', precision: 100 };
  const amounts = Array.from({ length: AMOUNTS }, (_, index) => ({
    $type: 'Value',
    amount: Math.round(index * 3737.37) / 100,
    precision: 100,
    unit,
  }));
  const format = new Intl.NumberFormat('en-GB', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
  let length = 0;
  const [own, platform] = fastestOf([
    () => {
      for (const amount of amounts) {
        length += ToString(amount).length;
      }
    },
    () => {
      for (const { amount } of amounts) {
        length += format.format(amount).length;
      }
    },
  ]);
  if (!length) {
    throw new Error('Nothing was formatted.');
  }
  return figure('100,000 amounts as text', own, platform, 1.5);
}

function measureAnswerDates(): Measured {
  const text = answerText(ANSWER_SIZE);
  const [own, platform] = fastestOf([() => UnboxDates(JSON.parse(text)), () => JSON.parse(text)]);
  return figure('5 MB answer with its dates', own, platform, 2);
}

/** The fastest round of each, taken in turns, so that a busy machine slows all alike. */
function fastestOf(operations: (() => unknown)[]): number[] {
  const best = operations.map(() => Infinity);
  for (let round = 0; round < ROUNDS; round++) {
    operations.forEach((operation, index) => {
      const start = performance.now();
      operation();
      best[index] = Math.min(best[index], performance.now() - start);
    });
  }
  return best;
}

function figure(name: string, milliseconds: number, platformMilliseconds: number, bar: number): Measured {
  return { name, milliseconds, platformMilliseconds, ratio: milliseconds / platformMilliseconds, bar };
}

if (process.argv[1] && import.meta.url === pathToFileURL(process.argv[1]).href) {
  const rounded = (value: number): number => Math.round(value * 100) / 100;
  console.table(
    measureFormatting().map(({ name, ...numbers }) => ({
      name,
      'this client (ms)': rounded(numbers.milliseconds),
      'platform alone (ms)': rounded(numbers.platformMilliseconds),
      ratio: rounded(numbers.ratio),
      'at most': numbers.bar,
    })),
  );
}
