/**
 * Cuts the date off a device name by three searches, tried in order, which each give the index of
 * the word where a date begins. The first index above zero wins, so a name never becomes empty;
 * without one the name is returned as it was. All three rely on this pattern, which wants the year
 * first.
 */
const datePattern = /^(\d{4})-(\d{1,2})-(\d{1,2})-?(?:[ T](\d{1,2}):(\d{2})(?::(\d{2}))?(?:Z|[+-]\d{2}:?\d{2})?)?$/;
const shortestPlainDate = 8;

/** The name of a bound device without the date of the binding, which the server appends in the form of its country. */
export function CleanseDeviceName(name: string): string;
export function CleanseDeviceName(name: string | null | undefined): string | null | undefined;
export function CleanseDeviceName(name: string | null | undefined): string | null | undefined {
  if (!name?.trim()) {
    return name;
  }
  const words = name.split(' ');
  const end = [startOfDateAtEnd, indexOfLongestDate, indexOfPlainDate]
    .map((find) => find(words))
    .find((index) => index > 0);
  return end === undefined ? name : words.slice(0, end).join(' ');
}

function startOfDateAtEnd(words: string[]): number {
  return words.findIndex((_, index) => {
    const rest = joinOffset(words.slice(index).join(' '));
    return !!readDate(rest.replace(/[./,]/g, '-'));
  });
}

/** A day may stand before its month and year. */
function indexOfLongestDate(words: string[]): number {
  let longest = { index: -1, length: 0 };
  joinOffset(words.join(' '))
    .split(' ')
    .forEach((word, index) => {
      const plain = word.replace(/[./,年月日]/g, '-');
      // Reversal puts the year first: 05.11.2024 becomes 05-11-2024 and then 2024-11-05.
      for (const candidate of [plain, plain.split('-').reverse().join('-')]) {
        const date = readDate(candidate);
        if (date && date.getTime() < Date.now() && candidate.length > longest.length) {
          longest = { index, length: candidate.length };
        }
      }
    });
  return longest.index;
}

function indexOfPlainDate(words: string[]): number {
  return words.findIndex((word) => word.length >= shortestPlainDate && !!readDate(word));
}

function joinOffset(text: string): string {
  // Joins "14:32 +01:00" into "14:32+01:00", the form the pattern accepts.
  return text.replace(/ +(?=[+-])/g, '');
}

function readDate(text: string): Date | null {
  const [, year, month, day, hours, minutes, seconds] = datePattern.exec(text)?.map(Number) ?? [];
  // A missing time is undefined or NaN, which no comparison here rejects.
  if (!year || hours > 23 || minutes > 59 || seconds > 59) {
    return null;
  }
  const date = new Date(year, month - 1, day);
  // Date rolls February 31 over into March, so a changed month or day betrays an impossible date.
  return date.getMonth() === month - 1 && date.getDate() === day ? date : null;
}
