import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/** Sources that serve development and tests only. */
const sourcesForDevelopers =
  /^(participant-server|e2e|tools|src\/testing)\/|\/(simulated-[^/]*|[^/]*\.(spec|development))\.ts$|^src\/app\/features\/(gallery|console)\//;

/** What only they know: the stand-in server's passwords and control addresses, what a browser can be made to simulate. */
const textsForDevelopers = /Harvest-2024|Letter-2024|\/control\/|simulated-[a-z]+|stand-in|sourceMappingURL|ngDevMode/g;

/** A program that nobody has to read, or files that no page asks for. */
const filesForDevelopers = /\.(map|ts|mts)$|(^|\/)(stats|package|tsconfig[^/]*)\.json$/;

const textFiles = /\.(js|css|html|json|svg|txt)$/;

/** Names whatever a build for participants holds although only developers have a use for it. */
export function findDevelopersMaterial(folder, { outputs }) {
  // Styles of components are listed apart, also of those that are left out.
  const sources = Object.entries(outputs)
    .filter(([name]) => name.endsWith('.js'))
    .flatMap(([, { inputs }]) => Object.entries(inputs))
    .filter(([path, { bytesInOutput }]) => bytesInOutput > 0 && sourcesForDevelopers.test(path))
    .map(([path]) => path);
  const files = readdirSync(folder, { recursive: true });
  const texts = files
    .filter((name) => textFiles.test(name))
    .flatMap((name) => {
      const found = readFileSync(join(folder, name), 'utf8').match(textsForDevelopers) ?? [];
      return [...new Set(found)].map((text) => `“${text}” in ${name}`);
    });
  return [...new Set(sources), ...files.filter((name) => filesForDevelopers.test(name)), ...texts];
}
