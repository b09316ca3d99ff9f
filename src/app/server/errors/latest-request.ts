const latestRequests = new WeakMap<object, Map<string, number>>();

/**
 * Begins a request of a state. The function returned tells whether its answer still counts: not once the same state has
 * begun a newer request of that name, nor once `isStillWanted` says that the page has moved on to something else.
 */
export function latestRequest(state: object, name: string, isStillWanted: () => boolean = () => true): () => boolean {
  const requests = latestRequests.get(state) ?? new Map<string, number>();
  latestRequests.set(state, requests);
  const own = (requests.get(name) ?? 0) + 1;
  requests.set(name, own);
  return () => requests.get(name) === own && isStillWanted();
}
