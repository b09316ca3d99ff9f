/** Everything that shows figures, dates or texts of the server; each is fetched anew in the changed form. */
const refreshes = [
  '[Portfolio Summary] Fetch',
  '[Plan Summary] Fetch',
  '[Share Price] Fetch Available Share Price Vehicles',
  '[Share Price Chart] Refresh',
  '[Communications] Fetch Communications',
  '[Plan Details] Refresh',
  '[Plan Events] Refresh',
  '[Documents] Refresh',
  '[Transactions] Refresh',
  '[Transaction Details] Refresh',
  '[Tasks] Refresh',
];

/** Named by their type texts, so that the preferences know none of these areas. */
export function dependentActions(): { type: string }[] {
  return refreshes.map((type) => ({ type }));
}
