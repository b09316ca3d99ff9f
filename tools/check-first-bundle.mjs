import { readFile, rm } from 'node:fs/promises';

/** Every start pays for the first bundle, so what only a session needs has no business in it. */
export async function findSessionStatesInFirstBundle(folder) {
  const file = `${folder}/stats.json`;
  const { inputs, outputs } = JSON.parse(await readFile(file, 'utf8'));
  await rm(file);
  const states = inputs['src/app/signed-in-states.ts'].imports.map(({ path }) => path);
  const firstBundle = [];
  const toVisit = ['main.js'];
  for (const name of toVisit) {
    const { inputs: files, imports } = outputs[name];
    firstBundle.push(...Object.keys(files).filter((path) => files[path].bytesInOutput > 0));
    const chunks = imports.filter(({ kind, external }) => kind === 'import-statement' && !external);
    toVisit.push(...chunks.map(({ path }) => path).filter((path) => !toVisit.includes(path)));
  }
  return states.filter((path) => path.endsWith('.state.ts') && firstBundle.includes(path));
}
