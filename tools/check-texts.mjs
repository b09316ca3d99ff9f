import { readdirSync, readFileSync } from 'node:fs';

const readJson = (path) => JSON.parse(readFileSync(path, 'utf8'));

function filesIn(folder, ending) {
  return readdirSync(folder, { recursive: true })
    .filter((name) => ending.test(name))
    .map((name) => `${folder}/${name}`);
}

/** Keys of the built-in dictionary that have no text on purpose. */
const keysWithoutText = new Set(readJson('src/assets/i18n/empty-keys.json'));

const builtIn = readJson('src/assets/i18n/en-GB.json');
const fromServer = Object.assign({}, ...filesIn('participant-server/texts', /\.json$/).map(readJson));
const keys = [...Object.keys(builtIn), ...Object.keys(fromServer), ...keysWithoutText];
const known = new Set(keys);

const areas = [...new Set(keys.map((key) => key.split('.')[0]))].join('|');
const kinds = [...new Set(keys.map((key) => key.split('.')[1]))].join('|');
const literal = new RegExp(`['"\`]((?:${areas})\\.(?:${kinds})\\.\\w+)(['"\`]|\\$\\{)`, 'g');

/** A key whose end is added at run time needs at least one text that begins like it. */
const hasText = (key, isBeginning) => (isBeginning ? keys.some((other) => other.startsWith(key)) : known.has(key));

const missing = [];
for (const path of [...filesIn('src/app', /\.(ts|html)$/), ...filesIn('participant-server', /\.ts$/)]) {
  if (path.endsWith('.spec.ts')) {
    continue;
  }
  for (const [, key, end] of readFileSync(path, 'utf8').matchAll(literal)) {
    if (!hasText(key, end === '${' || key.endsWith('_'))) {
      missing.push(`${path}: ${key}`);
    }
  }
}
for (const [key, text] of Object.entries(fromServer)) {
  if (!text.en?.trim() || !text.de?.trim()) {
    missing.push(`participant-server/texts: ${key} lacks one of its languages`);
  }
}
if (missing.length > 0) {
  console.error(`Texts are missing:\n${[...new Set(missing)].sort().join('\n')}`);
  process.exit(1);
}
