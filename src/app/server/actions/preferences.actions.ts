// Sent from below the state that answers it, beside which that state's other actions stand.
export class PreferencesFetchAvailablePreferences {
  static readonly type = '[Preferences] Fetch Available Preferences';
  constructor(
    public readonly doLogoutIfFails = false,
    public readonly useCache = true,
  ) {}
}
