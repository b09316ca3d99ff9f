import { computed, signal } from '@angular/core';
import { GlobalizationInfo, probeDeviceLocale } from './globalization-info';

const givenInfo = signal<GlobalizationInfo | null>(null);
/** Asked on first use only: the device takes long to answer, and the login needs none of it. */
const deviceInfo = computed(() => probeDeviceLocale());

/**
 * The settings in force. Signals, because a page that shows a formatted amount or date must show it anew when the
 * participant's settings arrive.
 */
export const currentInfo = computed(() => givenInfo() ?? deviceInfo());

export function setCurrentInfo(info: GlobalizationInfo): void {
  givenInfo.set(info);
}

/** The locale of the long date forms; null until the participant's preference is known. */
export const currentFormattingLocale = signal<string | null>(null);
