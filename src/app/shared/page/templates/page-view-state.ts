/** What a page shows; its facade emits a new record for every change. A missing flag counts as clear. */
export interface PageViewState {
  /** The data is being fetched, nothing of it is to be shown yet. */
  pageLoading?: boolean | null;
  /** The last fetch of the data, or of a part of it, failed. */
  pageLoadingFailed?: boolean | null;
  /** The data arrived and there is nothing to show. */
  noData?: boolean | null;
}

/** A further placeholder row of a page that is loading. */
export interface SkeletonRowDef {
  /** Style classes, which give the row its height. */
  class: string;
  styles: Record<string, string>;
}
