/** What shows accounts or depends on them; named by their type texts, as each belongs to an area of its own. */
const refreshes = [
  '[Tasks] Refresh',
  '[Bank Accounts] Refresh',
  '[Transactions] Refresh',
  '[Transaction Details] Refresh',
];

/** Follow once an account has been saved or deleted. */
export function accountRefreshes(): { type: string }[] {
  return refreshes.map((type) => ({ type }));
}
