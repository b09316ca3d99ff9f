/** A form as the store keeps it: its values change with the fields of the page. */
export interface FormSlot<Model> {
  model?: Partial<Model> | null;
  status?: string | null;
  dirty?: boolean | null;
  errors?: unknown;
}
