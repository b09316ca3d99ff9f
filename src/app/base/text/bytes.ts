/** The low eight bits of each 16-bit unit. */
export function ToAnsii(text: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from({ length: text.length }, (_, index) => text.charCodeAt(index));
}

export function ToUtf8(text: string): Uint8Array<ArrayBuffer> {
  return new TextEncoder().encode(text) as Uint8Array<ArrayBuffer>;
}

export function ToUtf8String(bytes: Uint8Array): string {
  return new TextDecoder().decode(bytes);
}

export function ToHex(bytes: Uint8Array | ArrayBuffer): string {
  return Array.from(bytesOf(bytes), (byte) => byte.toString(16).padStart(2, '0'))
    .join('')
    .toUpperCase();
}

/**
 * Base64 of a text or of bytes. A text is written unit by unit, a character outside the basic plane as two sequences of
 * three bytes: the receivers read it so.
 */
export function ToBase64(value: string | ArrayBuffer): string;
export function ToBase64(value: Uint8Array): string | null;
export function ToBase64(value: string | Uint8Array | ArrayBuffer): string | null {
  if (typeof value === 'string') {
    return btoa(unitsAsBytes(value.replaceAll('\r\n', '\n')));
  }
  if (value instanceof Uint8Array && !value.length) {
    return null;
  }
  return btoa(Array.from(bytesOf(value), (byte) => String.fromCharCode(byte)).join(''));
}

/** The text that `ToBase64` has written. */
export function FromBase64(base64: string): string {
  const bytes = FromBase64AsBytes(base64);
  const units: string[] = [];
  for (let index = 0; index < bytes.length;) {
    const lead = bytes[index++];
    const next = (): number => bytes[index++] & 63;
    if (lead < 128) {
      units.push(String.fromCharCode(lead));
    } else if (lead >= 192 && lead < 224) {
      units.push(String.fromCharCode(((lead & 31) << 6) | next()));
    } else {
      units.push(String.fromCharCode(((lead & 15) << 12) | (next() << 6) | next()));
    }
  }
  return units.join('');
}

/** Characters that are no Base64 are passed over. */
export function FromBase64AsBytes(base64: string): Uint8Array<ArrayBuffer> {
  const groups = base64.replace(/[^A-Za-z0-9+/=]/g, '').match(/.{1,4}/g) ?? [];
  return ToAnsii(groups.map((group) => decodeGroup(group.padEnd(4, 'A'))).join(''));
}

function decodeGroup(group: string): string {
  const padding = group.split('=').length - 1;
  return atob(group.replaceAll('=', 'A')).slice(0, Math.max(0, 3 - padding));
}

function unitsAsBytes(text: string): string {
  return text.replace(/[\u0080-\uffff]/g, (character) => {
    const code = character.charCodeAt(0);
    return code < 2048
      ? String.fromCharCode(192 | (code >> 6), 128 | (code & 63))
      : String.fromCharCode(224 | (code >> 12), 128 | ((code >> 6) & 63), 128 | (code & 63));
  });
}

function bytesOf(value: Uint8Array | ArrayBuffer): Uint8Array {
  return value instanceof Uint8Array ? value : new Uint8Array(value);
}
