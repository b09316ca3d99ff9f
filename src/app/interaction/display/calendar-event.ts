/** A dated event of a plan. Texts may be translation keys. */
export interface CalendarEvent {
  date: Date;
  /** The server's name of the kind of event; there are icons for actionability, allocation and expiry. */
  type?: string | null;
  title: string;
  subtitle?: string | null;
  description?: string | null;
  id?: string | null;
  /** Orders events of the same day. */
  secondSortValue?: number | null;
}
