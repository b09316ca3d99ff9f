export const ListItemType = { SELECTABLE: '', DIVIDER: 'divider', ACTION: 'action' } as const;
export type ListItemType = (typeof ListItemType)[keyof typeof ListItemType];

export const ListDisplayType = { SIMPLE: 'simple', LIST: 'list', SEARCH: 'search' } as const;
export type ListDisplayType = (typeof ListDisplayType)[keyof typeof ListDisplayType];

/** One row of a list to pick from. Texts may be translation keys. */
export interface LookupListItem<Code extends string | number = string> {
  code: Code;
  title: string;
  titleNote?: string | null;
  subtitle?: string | null;
  /** An amount or a quantity. */
  primaryValue?: unknown;
  /** A warning. */
  message?: string | null;
  iconSrc?: string | null;
  iconName?: string | null;
  type?: ListItemType;
  disabled?: boolean;
  destructive?: boolean;
  /** Whatever the opener wants back with the picked row. */
  data?: unknown;
}

export interface ModalListOptions {
  list: readonly LookupListItem[];
  selectedItem?: LookupListItem | null;
  /** For an opener that moves the focus then: a list that still leaves would take it back. */
  untilGone?: boolean;
  componentProps?: {
    displayType?: ListDisplayType;
    listTitle?: string;
    searchHint?: string;
    showSelection?: boolean;
    footNote?: string;
    text?: string;
    /** Style class of the modal page, not an input of the list. */
    cssClass?: string;
  };
}

/** What the list closes with; without `selectedItem` nothing was picked. */
export interface ModalListResult {
  selectedItem?: LookupListItem;
  dismissed?: true;
}
