import { GetHash } from '@app/base/text';

type Holder = Record<string, unknown>;

interface Secret {
  holder: Holder;
  name: string;
  isWithheld: boolean;
}

/** Stands for what opens an account. Passwords, codes and answers are short enough to be found again by their digests. */
const withheld = '(withheld)';

const passwords = /password|passwd|pwd/i;
/** One-time codes and identity answers travel under names too short to look for within others. */
const codes = /^(otpCode|userAnswer|code|CODE)$/;
/** These may be numbers, too, or a yes or no. */
const answers = /^(otpCode|userAnswer)$/;
const biometricSecrets = /fpc/i;
/** What names an account, a taxpayer or a person, whether it is called "documentNumber" or "DOCUMENT_NUMBER". */
const numbersOfPeople =
  /(^|_)((account|document|routing|security|tax)_number|tax_id|(sort|bank)_code|iban|bic|swift|clearing|tin|ssn|npi|passport)(_|$)/;

/** A copy of the data without its secrets, at any depth: some leave it altogether, others leave their digests. */
export async function hashSensitiveFields(info: unknown): Promise<unknown> {
  const copy = copyOf(info ?? {});
  const secrets: Secret[] = [];
  visitNestedObjects(copy, (holder, meaningOf) => {
    for (const [name, value] of Object.entries(holder)) {
      const meaning = meaningOf(name);
      if (isSecret(meaning, value)) {
        secrets.push({ holder, name, isWithheld: passwords.test(meaning) || codes.test(meaning) });
      }
    }
  });
  await Promise.all(secrets.map(replace));
  return copy;
}

function isSecret(meaning: string, value: unknown): boolean {
  const isNumberOfPeople = numbersOfPeople.test(toWords(meaning));
  switch (typeof value) {
    case 'string':
      return isNumberOfPeople || [passwords, codes, biometricSecrets].some((names) => names.test(meaning));
    case 'number':
      return isNumberOfPeople || answers.test(meaning);
    case 'boolean':
      return answers.test(meaning);
    default:
      return false;
  }
}

function toWords(name: string): string {
  return name.replace(/([a-z0-9])([A-Z])/g, '$1_$2').toLowerCase();
}

/** A device that offers no digest drops the secret: it must never be kept in clear. */
async function replace({ holder, name, isWithheld }: Secret): Promise<void> {
  if (isWithheld) {
    holder[name] = withheld;
    return;
  }
  const secret = String(holder[name]);
  delete holder[name];
  try {
    holder[name] = await GetHash(secret);
  } catch {
    // Dropped above.
  }
}

/** A member called "value" means what the field around it is called, or what the masked value or the list lies under. */
export function visitNestedObjects(
  value: unknown,
  visit: (holder: Holder, meaningOf: (name: string) => string) => void,
  owner = '',
): void {
  if (!isContainer(value)) {
    return;
  }
  const field = typeof value['name'] === 'string' ? value['name'] : owner;
  const meaningOf = (name: string) => (Array.isArray(value) ? owner : name === 'value' ? field : name);
  visit(value, meaningOf);
  Object.entries(value).forEach(([name, member]) => visitNestedObjects(member, visit, meaningOf(name)));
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

function isContainer(value: unknown): value is Holder {
  return typeof value === 'object' && value !== null && !(value instanceof Date);
}
