import type { FilterSource } from '@app/interaction/filters/filters.types';

/** Fetches the documents of a plan; without an id, the whole library. */
export class DocumentsFetch {
  static readonly type = '[Documents] Fetch';
  constructor(public readonly id?: string) {}
}

export class DocumentsRefresh {
  static readonly type = '[Documents] Refresh';
}

/** Hands the chips to the page that chooses among them. */
export class DocumentsResetDocumentFilters {
  static readonly type = '[Documents] Reset Document Filters';
  constructor(public readonly source: FilterSource) {}
}
