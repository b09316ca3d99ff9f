/** Stands for pages that this version of the client does not have. */
export const notAvailable = () => import('./feature-not-available.page').then((m) => m.notAvailableRoutes);

/** The same for pages that slide over another. */
export const modalNotAvailable = () =>
  import('@app/shared/modal/page-not-available.component').then((m) => m.PageNotAvailableComponent);
