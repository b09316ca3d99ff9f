import { GetHash } from '@app/base/text';

const sensitiveParts = ['password', 'passwd', 'pwd', 'fpc'];
/** One-time codes and identity answers travel under names too short to look for within others. */
const sensitiveNames = ['otpCode', 'userAnswer', 'code', 'CODE'];
/** These may be numbers, too, or a yes or no. */
const sensitiveAnswers = ['otpCode', 'userAnswer'];

/** A copy of the data in which every secret text, at any depth, is replaced by its digest. */
export async function hashSensitiveFields(info: unknown): Promise<unknown> {
  const copy = copyOf(info ?? {});
  const secrets: { holder: Record<string, unknown>; name: string }[] = [];
  visitNestedObjects(copy, (holder) => {
    for (const name of Object.keys(holder).filter(isSensitive)) {
      if (typeof holder[name] === 'string' || (sensitiveAnswers.includes(name) && isAnswer(holder[name]))) {
        secrets.push({ holder, name });
      }
    }
  });
  await Promise.all(secrets.map(({ holder, name }) => hashField(holder, name)));
  return copy;
}

function isAnswer(value: unknown): boolean {
  return typeof value === 'number' || typeof value === 'boolean';
}

function isSensitive(name: string): boolean {
  return sensitiveNames.includes(name) || sensitiveParts.some((part) => name.toLowerCase().includes(part));
}

/** A device that offers no digest drops the secret: it must never be kept in clear. */
async function hashField(holder: Record<string, unknown>, name: string): Promise<void> {
  const secret = String(holder[name]);
  delete holder[name];
  try {
    holder[name] = await GetHash(secret);
  } catch {
    // Dropped above.
  }
}

export function visitNestedObjects(value: unknown, visit: (holder: Record<string, unknown>) => void): void {
  if (isContainer(value)) {
    visit(value);
    Object.values(value).forEach((member) => visitNestedObjects(member, visit));
  }
}

/**
 * The entry is kept in the store, which freezes what it holds: the caller's own data must stay usable. A record that
 * holds itself, as errors of plugins may, loses that member.
 */
export function copyOf(value: unknown, holders: unknown[] = []): unknown {
  if (!isContainer(value)) {
    return value;
  }
  if (holders.includes(value)) {
    return undefined;
  }
  const within = [...holders, value];
  return Array.isArray(value)
    ? value.map((member) => copyOf(member, within))
    : Object.fromEntries(Object.entries(value).map(([name, member]) => [name, copyOf(member, within)]));
}

function isContainer(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !(value instanceof Date);
}
