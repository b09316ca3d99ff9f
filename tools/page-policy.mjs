import { readFile, writeFile } from 'node:fs/promises';
import { tsImport } from 'tsx/esm/api';

const ownOrigin = "connect-src 'self'";

/** Lets the page reach the hosts that its own requests go to. A build without settings of its own has only its origin. */
export async function allowHostsOfSettings(folder, configuration) {
  const { projects } = JSON.parse(await readFile('angular.json', 'utf8'));
  const { fileReplacements = [] } = projects.client.architect.build.configurations[configuration];
  const file = fileReplacements.find(({ replace }) => replace.endsWith('/settings.ts'))?.with;
  if (!file) {
    return;
  }
  const { settings } = await tsImport(`../${file}`, import.meta.url);
  const page = `${folder}/index.html`;
  const html = await readFile(page, 'utf8');
  if (!html.includes(`${ownOrigin};`)) {
    throw new Error(`The policy of ${page} does not begin its hosts with ${ownOrigin}.`);
  }
  const hosts = [...new Set([settings.contentHost, settings.loggerHost])];
  await writeFile(page, html.replace(ownOrigin, [ownOrigin, ...hosts].join(' ')));
}
