import { tableOf } from '@app/base/types';
import { picture } from './style-sheet';

const red = '#d00000';
const ring = '<circle cx="32" cy="32" r="26"/>';
const cross = '<path d="M23 23l18 18M41 23L23 41"/>';
const clock = '<path d="M32 16v16l10 8"/>';

const pictures: Record<string, string> = tableOf({
  GeneratingCode: picture(
    '<path d="M32 6a26 26 0 1 1-26 26"><animateTransform attributeName="transform" type="rotate" from="0 32 32" to="360 32 32" dur="1.2s" repeatCount="indefinite"/></path>',
  ),
  Scanned: picture('<rect x="18" y="6" width="28" height="52" rx="5"/><path d="M26 32l5 5 9-10"/>'),
  Success: picture(`${ring}<path d="M20 33l8 8 16-18"/>`, '#327600'),
  NotFound: picture('<rect x="18" y="6" width="28" height="52" rx="5"/><path d="M28 26l8 8m0-8l-8 8"/>', red),
  Abort: picture(ring + cross, red),
  Timeout: picture(ring + clock, red),
  Unknown: picture(`${ring}<path d="M25 25a7 7 0 1 1 9 7c-2 1-2 3-2 4m0 9v0"/>`, red),
  Offline: picture('<path d="M8 26a34 34 0 0 1 48 0M18 37a20 20 0 0 1 28 0M32 49v0M10 8l44 48"/>', red),
  Terminal: picture(`${ring}<path d="M32 18v17m0 10v0"/>`, red),
});

/** The pictures change with the class of the view, which names its state. */
export const VisualStyles = `
.AuthAppVisual { display: flex; flex-direction: column; align-items: center; gap: 12px; color: #15212e; font: 1rem/1.5rem sans-serif; }
.AuthAppVisual [hidden] { display: none; }
.AuthAppQRContainer { position: relative; display: grid; place-items: center; overflow: hidden; width: 256px; min-height: 256px; background: center / 96px no-repeat; }
.AuthAppQRContainer img { grid-area: 1 / 1; width: 256px; height: 256px; }
.AuthAppQRContainer img.large { position: absolute; inset: -22px auto auto -22px; width: auto; height: auto; }
.AuthAppQRContainer button { grid-area: 1 / 1; align-self: end; width: 48px; height: 48px; border: 0; border-radius: 50%; background: #1768c9 ${picture('<path d="M46 24a16 16 0 1 0 2 12M48 12v13H35"/>', '#fff')} center / 28px no-repeat; cursor: pointer; }
.AuthAppQRContainer a { padding: 14px 24px; border-radius: 10px; background: #1768c9; color: #fff; font-weight: 600; text-decoration: none; }
.AuthAppVisual legend { padding-inline-start: 28px; background: ${picture('<rect x="18" y="6" width="28" height="52" rx="5"/>')} left center / 20px no-repeat; }
.AuthAppVisual legend.error { color: ${red}; background-image: ${picture(ring + cross, red)}; }
.AuthAppVisual select { max-width: 100%; min-height: 44px; font: inherit; }
${Object.entries(pictures)
  .map(([state, image]) => `.AuthAppVisual.${state} .AuthAppQRContainer { background-image: ${image}; }`)
  .join('\n')}
`;
