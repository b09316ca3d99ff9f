import type { Control } from './control';

interface Entry {
  action: string;
  measures: { info?: string }[];
}

/** What the client has told the platform of itself in reports and logs, in the clear. */
export async function toldByClient(control: Control): Promise<string> {
  const reports = (await control.calls('monitoring')).map(({ body }) => body as { entries: Entry[] });
  const entries = reports.flatMap(({ entries }) => entries.map(({ action, measures: [{ info }] }) => [action, info]));
  const logs = (await control.calls()).filter(({ controller }) => /logger/.test(controller)).map(({ body }) => body);
  return JSON.stringify([entries.map(([action, info]) => [action, decode(info)]), logs]);
}

const decode = (text = '') => Buffer.from(text, 'base64').toString();
