/** Reads a key; the answer stands in the secure storage state once the action has completed, which it always does. */
export class SecureStoreGetValueForKey {
  static readonly type = '[SecureStore] Get Value For Key';
  constructor(public readonly key: string) {}
}

export class SecureStoreSetValueForKey {
  static readonly type = '[SecureStore] Set Value For Key';
  constructor(
    public readonly key: string,
    public readonly value: string,
  ) {}
}
