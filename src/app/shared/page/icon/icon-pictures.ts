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

const bundled = new Map<string, string>();
const pictures = new Map<string, Signal<Element | undefined>>();

/** Lets icons of the toolkit come with the script that shows them; `eyeOff` gets the name "eye-off". */
export function bundleIcons(icons: Record<string, string>): void {
  for (const [name, address] of Object.entries(icons)) {
    bundled.set(name.replace(/[A-Z]/g, '-$&').toLowerCase(), address.slice(address.indexOf('<svg')));
  }
}

/** The picture to copy for an icon, once it is there. One that could not be fetched is asked for again next time. */
export function pictureOf(name: string): Signal<Element | undefined> {
  const known = pictures.get(name);
  if (known) {
    return known;
  }
  const picture = signal(parse(bundled.get(name)));
  const file = name.includes('/') ? name : `${ownIcon.test(name) ? 'assets/icons' : 'svg'}/${name}.svg`;
  pictures.set(name, picture);
  if (!bundled.has(name) && pictureFile.test(file)) {
    fetch(file)
      .then(async (response) => (response.ok ? picture.set(parse(await response.text())) : pictures.delete(name)))
      .catch(() => pictures.delete(name));
  }
  return picture;
}

function parse(text?: string): Element | undefined {
  const root = text ? new DOMParser().parseFromString(text, 'image/svg+xml').documentElement : undefined;
  return root instanceof SVGElement ? root : undefined;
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
