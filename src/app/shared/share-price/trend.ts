export type Trend = 'positive' | 'zero' | 'negative';

export function trendOf(change: number): Trend {
  if (change > 0) {
    return 'positive';
  }
  return change < 0 ? 'negative' : 'zero';
}
