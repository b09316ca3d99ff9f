/**
 * Resolves in a later timer task, after promise callbacks already waiting.
 */
export function nextTurn(): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve));
}
