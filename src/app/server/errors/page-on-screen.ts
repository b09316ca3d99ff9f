/** The page on screen, or the one that is just opening. */
let page = {};

/** Whoever begins something learns later whether its page is still there. */
export function rememberPage(): () => boolean {
  const own = page;
  return () => own === page;
}

/** The function returned brings the former page back, when the next one doesn't open after all. */
export function leavePage(): () => void {
  const former = page;
  page = {};
  return () => (page = former);
}
