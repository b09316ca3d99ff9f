/** Every state whose last fetch failed fetches again. */
export class ReloadComponentReloadFailedComponent {
  static readonly type = '[Reload Component] Reload failed component';
}
