/** One choice of a choice field. Texts may be translation keys and hold markup. */
export interface ChoiceItem<Code extends string | number | boolean = string | number> {
  code: Code;
  title: string;
  subtitle?: string | null;
}
