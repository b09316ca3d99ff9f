import { Equals } from '@app/base/types';

/**
 * Tells whether a page still holds what its step has sent. It can be changed while the answer is on its way, and the next
 * step would go on without the change.
 */
export function stillEntered(getRequest: () => unknown): () => boolean {
  const sent = getRequest();
  return () => Equals(sent, getRequest());
}
