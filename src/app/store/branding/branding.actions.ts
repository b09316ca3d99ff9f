/** The branding page has handed over. */
export class BrandingLoadingState {
  static readonly type = '[Branding] Loading State';
  constructor(public readonly isLoaded: boolean) {}
}
