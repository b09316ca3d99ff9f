/** Walks once through the items of a sequence. */
export class Enumerator<T> {
  /** The item at the current position; nothing before the first move and after the end. */
  Current: T | undefined;
  private iterator!: Iterator<T>;

  constructor(readonly GetIterator: () => Iterator<T>) {
    this.Reset();
  }

  MoveNext(): boolean {
    const step = this.iterator.next();
    this.Current = step.done ? undefined : step.value;
    return !step.done;
  }

  Reset(): void {
    this.Current = undefined;
    this.iterator = this.GetIterator();
  }
}
