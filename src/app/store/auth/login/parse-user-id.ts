import { EnvironmentName } from '@app/base/settings/build-config';

export interface ParsedUserId {
  userId: string;
  environment: EnvironmentName | null;
}

/** Testers put the name of an environment before their user id: "uat12345" is the user 12345 of UAT. */
export function parseUserId(input: string | null | undefined): ParsedUserId {
  const typed = input ?? '';
  const [, prefix, rest] = /^(\D*)([^]*)$/.exec(typed.trim().toUpperCase()) ?? [];
  const environment = Object.values(EnvironmentName).find((name) => name === prefix) ?? null;
  return { userId: environment && rest ? rest : typed, environment };
}
