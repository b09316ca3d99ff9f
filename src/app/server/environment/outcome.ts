/** A result that arrives in a later turn; its callbacks are registered right after the call, in either order. */
export class Outcome<T, E = unknown> {
  private onSuccess?: (value: T) => void;
  private onFailure?: (failure: E) => void;
  /** Stops a running request. */
  cancel: () => void = () => undefined;
  readonly Cancel = () => this.cancel();

  then(onSuccess: (value: T) => void, onFailure?: (failure: E) => void): this {
    this.onSuccess = onSuccess;
    this.onFailure = onFailure ?? this.onFailure;
    return this;
  }

  catch(onFailure: (failure: E) => void): this {
    this.onFailure = onFailure;
    return this;
  }

  succeed(value: T): void {
    this.onSuccess?.(value);
  }

  fail(failure: E, unheard: unknown = failure): void {
    if (!this.onFailure) {
      throw unheard;
    }
    this.onFailure(failure);
  }
}
