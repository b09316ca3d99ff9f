/** Base colours of the plans: hue, saturation and lightness. */
const planColours: readonly (readonly [hue: number, saturation: number, lightness: number])[] = [
  [313.25, 49.04, 30.78],
  [332.8, 52.45, 28.04],
  [15.35, 68.25, 50.59],
  [144.88, 57.75, 27.84],
  [186.07, 66.92, 26.08],
  [203.25, 100, 15.69],
  [210.8, 100, 36.67],
  [305.58, 34.96, 24.12],
  [48.54, 71.2, 24.51],
  [245.71, 41.58, 39.61],
];
const lightnessRange = 60;
const lastShade = 2;

/**
 * The colour of a part by its class: "available-0" and "locked-1" name the kind and the part's place in it, and
 * "plan1-group3-entry2" the second of three parts in the first plan's colour, each lighter than the one before.
 */
export function breakdownColour(cssClass: string): string | null {
  const [, kind, index] = /^(available|locked)-(\d+)$/.exec(cssClass) ?? [];
  if (kind) {
    return `var(--${kind}-${Math.min(Number(index), lastShade)})`;
  }

  const [, plan, groupSize, entry] = (/^plan(\d+)-group([1-6])-entry([1-6])$/.exec(cssClass) ?? []).map(Number);
  const colour = planColours[plan - 1];
  if (!colour || entry > groupSize) {
    return null;
  }
  const [hue, saturation, lightness] = colour;
  const lighter = Math.min(100, lightness + ((entry - 1) * lightnessRange) / groupSize);
  return `hsl(${hue} ${saturation}% ${Number(lighter.toFixed(2))}%)`;
}
