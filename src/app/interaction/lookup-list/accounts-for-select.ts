import type { LookupListItem } from './lookup-list-item';

/** The accounts that the participant may choose from, and the chosen one. */
export interface AccountsForSelect {
  /** May end with a row that starts the entry of a new account. */
  accountList: readonly LookupListItem[];
  disabled?: boolean;
  selectedId?: string | null;
}
