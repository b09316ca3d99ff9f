/** Without "auth" the participant is signed in. */
export interface LoginAnswer {
  auth?: { name: string; value: string; label?: string }[];
  accessApp?: unknown;
  activeChannels?: string[];
}

export function results(...codes: (string | { name: string; value: string; label?: string })[]): LoginAnswer {
  return { auth: codes.map((code) => (typeof code === 'string' ? { name: 'result', value: code } : code)) };
}
