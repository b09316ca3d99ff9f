export function flexFormsPath(id: string | number): string {
  return `/flex-forms/${id}`;
}

export function delay(milliseconds: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, milliseconds));
}

/** Ends once what stands in the page is on the screen. */
export function nextPaint(): Promise<void> {
  return new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
}

export function orEmpty<T>(value: T | null | undefined): T | '' {
  return value ?? '';
}
