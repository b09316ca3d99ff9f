/** How a remembered user id is shown: UAT12345678 as UAT•••••678. */
export const UserIdMask = { maskPattern: '[0-9]+', keepLast: 3 } as const;

const { maskPattern, keepLast } = UserIdMask;

export function maskUserId(userId: string | null | undefined): string {
  const text = userId ?? '';
  const masked = text.replace(new RegExp(maskPattern), (digits) => '•'.repeat(digits.length));
  return masked.slice(0, -keepLast) + text.slice(-keepLast);
}
