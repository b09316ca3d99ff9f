/** One section of an information page; its texts may be translation keys. */
export interface InfoListSection {
  label?: string | null;
  name?: string | null;
  details?: readonly string[] | null;
  text?: string | null;
  /** Text styles in place of the usual ones. */
  cssClasses?: { label?: string; name?: string; details?: string; text?: string };
}

export interface InfoListContent {
  title: string;
  text?: string | null;
  cssClasses?: { text?: string };
  sections?: readonly InfoListSection[] | null;
  showSectionDividers?: boolean;
}
