/** One record of a short list. Texts may be translation keys. */
export interface TemplateListItem {
  icon?: string | null;
  title?: string | null;
  titleValue?: unknown;
  value?: unknown;
  details?: readonly { label: string; value: unknown }[] | null;
}
