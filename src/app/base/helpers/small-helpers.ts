export function flexFormsPath(id: string | number): string {
  return `/flex-forms/${id}`;
}

export function delay(milliseconds: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, milliseconds));
}

export function orEmpty<T>(value: T | null | undefined): T | '' {
  return value ?? '';
}
