/** The modal page that the injecting component stands in. Another may lie over it, or be on its way out above it. */
export abstract class OwnModalPage {
  /** Completes once the page is gone; one that is gone already needs nothing. */
  abstract close(data?: unknown): Promise<void>;
}
