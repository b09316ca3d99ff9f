import { FormatDayMonth, FormatTime } from '@app/base/formatting';
import { currentInfo } from '@app/base/formatting/current-settings';
import type { ChartPoint } from '@app/store/share-price/share-price';

export interface TimeLabel {
  x: number;
  text: string;
}

type PositionOf = (point: ChartPoint, index: number) => number;

/** The room that a label wants, and the least it can do with, in text of normal size. */
const LABEL_ROOM = 64;
const LABEL_WIDTH = 52;
const HOUR = 3_600_000;
const DAY = 24 * HOUR;

const monthText = (date: Date): string =>
  `${currentInfo().abbreviatedMonthNames[date.getMonth()]} ${String(date.getFullYear()).slice(2)}`;
const monthNumber = (date: Date): number => date.getFullYear() * 12 + date.getMonth();
/** Monday begins the week; the first of January 1970 was a Thursday. */
const dayNumber = (date: Date): number => Math.floor((date.getTime() - date.getTimezoneOffset() * 60_000) / DAY) + 3;

/** How fine the labels of an axis can be, finest first: a label stands where the number changes. */
const steps: { numberOf: (date: Date) => number; text: (date: Date) => string }[] = [
  { numberOf: dayNumber, text: FormatDayMonth },
  ...[1, 2].map((weeks) => ({
    numberOf: (date: Date) => Math.floor(dayNumber(date) / (7 * weeks)),
    text: FormatDayMonth as (date: Date) => string,
  })),
  ...[1, 2, 3, 6].map((months) => ({
    numberOf: (date: Date) => Math.floor(monthNumber(date) / months),
    text: monthText,
  })),
  ...[1, 2, 5].map((years) => ({
    numberOf: (date: Date) => Math.floor(date.getFullYear() / years),
    text: (date: Date) => String(date.getFullYear()),
  })),
];

/** As many labels as find room under the axis, at even steps of the clock or the calendar. */
export function timeLabels(
  points: readonly ChartPoint[],
  positionOf: PositionOf,
  isIntraday: boolean,
  [from = points[0].x, to = points[points.length - 1].x]: (number | undefined)[],
  width: number,
  textScale: number,
): TimeLabel[] {
  const most = Math.max(1, Math.floor(width / (LABEL_ROOM * textScale)));
  const halfLabel = (LABEL_WIDTH * textScale) / 2;
  const labels = isIntraday ? hours(from, to, most, positionOf) : days(points, most, positionOf);
  let free = 0;
  return labels.filter(({ x }) => {
    const hasRoom = x - halfLabel >= free && x + halfLabel <= width;
    free = hasRoom ? x + halfLabel : free;
    return hasRoom;
  });
}

function hours(from: number, to: number, most: number, positionOf: PositionOf): TimeLabel[] {
  const step = HOUR * ([1, 2, 3, 4, 6, 12].find((count) => (to - from) / (count * HOUR) <= most) ?? 24);
  const offset = new Date(from).getTimezoneOffset() * 60_000;
  const labels: TimeLabel[] = [];
  for (let x = Math.ceil((from - offset) / step) * step + offset; x <= to; x += step) {
    labels.push({ x: positionOf({ x, y: 0 }, 0), text: FormatTime(new Date(x)) });
  }
  return labels;
}

function days(points: readonly ChartPoint[], most: number, positionOf: PositionOf): TimeLabel[] {
  const dates = points.map(({ x }) => new Date(x));
  for (const { numberOf, text } of steps) {
    const numbers = dates.map(numberOf);
    const starts = numbers.flatMap((number, index) => (index > 0 && number !== numbers[index - 1] ? [index] : []));
    if (starts.length <= most) {
      return starts.map((index) => ({ x: positionOf(points[index], index), text: text(dates[index]) }));
    }
  }
  return [];
}
