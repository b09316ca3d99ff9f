import { signal, type Signal } from '@angular/core';
import {
  addCircle,
  alertCircle,
  checkmark,
  checkmarkCircle,
  chevronBack,
  chevronDown,
  chevronForward,
  chevronUp,
  close,
  closeCircle,
  help,
  helpCircle,
  informationCircle,
  informationCircleOutline,
  warning,
} from 'ionicons/icons';

/** Names of the app's own pictures that pages give without their folder. */
const ownIcon =
  /^(feedback-shield|send-to|menu-.+|link-device|close-grey|download-install|laptop|biometric-icon-.+|.+-icon|event-.+|plan-(available|locked))$/;
/** A picture becomes part of the page, and some names come from the server: they lead to the app's files or nowhere. */
const pictureFile = /^(assets|svg)(\/[\w-]+)+\.svg$/;

/** Undefined while it is on its way, null where there is none. */
type Picture = Element | null | undefined;

const bundled = new Map<string, string>();
const pictures = new Map<string, Signal<Picture>>();

/** Lets icons of the toolkit come with the script that shows them; `eyeOff` gets the name "eye-off". */
export function bundleIcons(icons: Record<string, string>): void {
  for (const [name, address] of Object.entries(icons)) {
    bundled.set(name.replace(/[A-Z]/g, '-$&').toLowerCase(), address.slice(address.indexOf('<svg')));
  }
}

/** The picture to copy for an icon, once it is there. One that could not be fetched is asked for again next time. */
export function pictureOf(name: string): Signal<Picture> {
  const known = pictures.get(name);
  if (known) {
    return known;
  }
  const file = name.includes('/') ? name : `${ownIcon.test(name) ? 'assets/icons' : 'svg'}/${name}.svg`;
  const isFetched = !bundled.has(name) && pictureFile.test(file);
  const picture = signal<Picture>(isFetched ? undefined : parse(bundled.get(name)));
  pictures.set(name, picture);
  if (isFetched) {
    void fetch(file)
      .then((response) => (response.ok ? response.text() : undefined))
      .catch(() => undefined)
      .then((text) => {
        picture.set(parse(text));
        if (!picture()) {
          pictures.delete(name);
        }
      });
  }
  return picture;
}

function parse(text?: string): Element | null {
  const root = text ? new DOMParser().parseFromString(text, 'image/svg+xml').documentElement : null;
  return root instanceof SVGElement ? root : null;
}

// What nearly every page shows comes with the app; any other icon is fetched when it is first shown.
bundleIcons({
  addCircle,
  alertCircle,
  checkmark,
  checkmarkCircle,
  chevronBack,
  chevronDown,
  chevronForward,
  chevronUp,
  close,
  closeCircle,
  help,
  helpCircle,
  informationCircle,
  informationCircleOutline,
  warning,
});
