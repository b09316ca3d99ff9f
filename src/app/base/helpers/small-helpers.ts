export function flexFormsPath(id: string | number): string {
  return `/flex-forms/${id}`;
}

export function delay(milliseconds: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, milliseconds));
}

export function orEmpty<T>(value: T | null | undefined): T | '' {
  return value ?? '';
}

/** The items of a list that an answer may leave out or fill with gaps. */
export function presentItems<T>(list: readonly T[] | null | undefined): NonNullable<T>[] {
  return (list ?? []).filter((item) => item !== null && item !== undefined);
}
