import { readFile, rm } from 'node:fs/promises';
import { parseArgs } from 'node:util';
import { findSessionStatesInFirstScripts } from './first-scripts.mjs';
import { packScripts } from './pack-scripts.mjs';
import { allowHostsOfSettings } from './page-policy.mjs';
import { run } from './processes.mjs';
import { findDevelopersMaterial } from './release-contents.mjs';

const { configuration } = parseArgs({
  options: { configuration: { type: 'string', short: 'c', default: 'production' } },
}).values;
const folder = `dist/${configuration === 'production' ? 'client' : configuration}`;

const { succeeded } = await run('npx', ['ng', 'build', '-c', configuration, '--stats-json'], { show: true }).ended;
if (!succeeded) {
  process.exit(1);
}
const statistics = JSON.parse(await readFile(`${folder}/stats.json`, 'utf8'));
await rm(`${folder}/stats.json`);

const misplaced = configuration === 'blank' ? [] : findSessionStatesInFirstScripts(statistics);
if (misplaced.length > 0) {
  console.error(`A start loads states of a session. Read them through a StateToken:\n${misplaced.join('\n')}`);
  process.exit(1);
}
await packScripts(folder, statistics);
await allowHostsOfSettings(folder, configuration);

const isForParticipants = ['production', 'release'].includes(configuration);
const unwanted = isForParticipants ? findDevelopersMaterial(folder, statistics) : [];
if (unwanted.length > 0) {
  console.error(`What only developers need must not reach participants:\n${unwanted.join('\n')}`);
  process.exit(1);
}
