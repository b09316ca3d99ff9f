/** Here an empty place says something: a line of an address, the total before its second line, a citizenship. */
const listsOfPlaces = ['street', 'total', 'citizenships'];

/**
 * Takes the empty elements out of an answer's lists, at every depth, and gives the answer back. The server makes its
 * lists of entries that may be missing, and one of them must not cost the participant the whole page.
 */
export function closeGaps<T>(answer: T): T {
  if (typeof answer === 'object' && answer !== null) {
    for (const [name, member] of Object.entries(answer)) {
      const hasGaps = Array.isArray(member) && member.includes(null) && !listsOfPlaces.includes(name);
      if (hasGaps) {
        (answer as Record<string, unknown>)[name] = member.filter((element) => element !== null);
      }
      closeGaps(member);
    }
  }
  return answer;
}
