/** Here an empty place says something: a line of an address, the total before its second line, a row that is answered. */
const listsOfPlaces = ['street', 'total', 'citizenships', 'members'];

/**
 * Takes the empty elements out of an answer's lists of records, at every depth. The server makes its lists of entries
 * that may be missing, and one of them must not cost the participant the whole page.
 */
export function closeGaps<T>(answer: T): T {
  if (typeof answer === 'object' && answer !== null) {
    const holder = answer as Record<string, unknown>;
    for (const name in holder) {
      const member = holder[name];
      if (Array.isArray(member) && hasGaps(member) && !listsOfPlaces.includes(name)) {
        holder[name] = member.filter((element) => element !== null);
      }
      closeGaps(member);
    }
  }
  return answer;
}

function hasGaps(list: readonly unknown[]): boolean {
  return list.includes(null) && list.every((element) => typeof element === 'object');
}
