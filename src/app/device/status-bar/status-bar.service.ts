export enum StatusBarStyle {
  /** Light text for dark pages. */
  Dark = 'DARK',
  /** Dark text for light pages. */
  Light = 'LIGHT',
}

/** The bar with the time and the battery at the top of the phone. */
export abstract class StatusBarService {
  abstract setStatusBarStyle(style: StatusBarStyle): Promise<void>;
  /** Lets the app draw beneath the bars of an Android phone and keeps its content clear of them. */
  abstract setUpAndroidStatusAndNavBar(): Promise<void>;
}
