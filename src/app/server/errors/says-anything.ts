/** Some servers leave out what is empty, others send it as null or an empty list: none of that says anything. */
export function saysAnything(answer: unknown): boolean {
  return typeof answer === 'object' && !(answer instanceof Date)
    ? Object.entries(answer ?? {}).some(([name, member]) => name !== '$type' && saysAnything(member))
    : answer !== undefined && answer !== '';
}
