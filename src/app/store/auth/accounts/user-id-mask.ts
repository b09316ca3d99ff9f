import { maskText } from '@app/base/text';

/** How a remembered user id is shown: UAT12345678 as UAT•••••678. */
export const UserIdMask = { maskPattern: '[0-9]+', keepLast: 3 } as const;

export function maskUserId(userId: string | null | undefined): string {
  return maskText(userId, UserIdMask);
}
