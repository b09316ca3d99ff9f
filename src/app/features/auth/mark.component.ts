import { ChangeDetectionStrategy, Component } from '@angular/core';

/** The app's mark. `index.html` draws the same one in the same place, so that it is there before the login is. */
@Component({
  selector: 'tlm-mark',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <svg viewBox="0 0 72 72" aria-hidden="true">
      <rect x="25" width="22" height="22" rx="5.06" fill="#1768c9" />
      <rect y="25" width="22" height="22" rx="5.06" fill="currentColor" />
      <rect x="25" y="25" width="22" height="22" rx="5.06" fill="currentColor" />
      <rect x="50" y="25" width="22" height="22" rx="5.06" fill="#8494a5" />
      <path
        d="M51.77 34.23L59.23 26.77M51.77 39.73L64.73 26.77M51.77 45.23L70.23 26.77M57.27 45.23L70.23 32.27M62.77 45.23L70.23 37.77"
        stroke="#fff"
        stroke-width="1.38"
        stroke-linecap="round"
        fill="none"
      />
      <rect x="25" y="50" width="22" height="22" rx="5.06" fill="currentColor" />
    </svg>
  `,
})
export class MarkComponent {}
