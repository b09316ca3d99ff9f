import { readFile, rm, writeFile } from 'node:fs/promises';
import { join, relative, resolve } from 'node:path';
import { rolldown } from 'rolldown';
import { loadedWith } from './first-scripts.mjs';

/** A browser reads several parts side by side; one large script would keep the first page waiting. */
const partSize = 300_000;

/** What the app fetches together after its first page, each group in one script. */
const laterGroups = [
  ['src/app/shell/signed-in-providers.ts'],
  [
    'src/app/routes/signed-in.routes.ts',
    'src/app/features/branding/branding.routes.ts',
    'src/app/features/onboarding/onboarding.routes.ts',
    'src/app/routes/main.routes.ts',
    'src/app/features/main/main.component.ts',
    'src/app/routes/overview.routes.ts',
    'src/app/features/overview/overview.component.ts',
    'node_modules/swiper/swiper-element.mjs',
  ],
  ['src/app/features/gallery/gallery.routes.ts'],
];

/** Joins the hundreds of small scripts of a build to few. What every start loads becomes parts that are asked for at once. */
export async function packScripts(folder, { outputs }) {
  const partOf = divide(loadedWith('main.js', outputs), outputs);
  const firstParts = partOf['main.js'];
  const parts = addLaterGroups(partOf, outputs);
  const nameOf = (file) => relative(resolve(folder), file);
  const bundle = await rolldown({
    input: resolve(folder, 'main.js'),
    external: (address) => !/^[./]/.test(address),
    preserveEntrySignatures: 'allow-extension',
  });
  const { output } = await bundle.generate({
    minify: { mangle: false, compress: false },
    chunkFileNames: 'chunk-[hash].js',
    codeSplitting: {
      // A later group would take what it needs of the first script along.
      includeDependenciesRecursively: false,
      // What is in no group stays with the first script.
      groups: Array.from({ length: parts }, (_, part) => part)
        .filter((part) => part !== firstParts)
        .map((part) => ({ name: `part-${part}`, test: (file) => partOf[nameOf(file)] === part })),
    },
  });
  await bundle.close();

  const scripts = Object.keys(outputs).filter((name) => name.endsWith('.js'));
  await Promise.all(scripts.map((name) => rm(join(folder, name))));
  await Promise.all(output.map(({ fileName, code }) => writeFile(join(folder, fileName), code)));
  const { imports } = output.find(({ fileName }) => fileName === 'main.js');
  await askAtOnce(join(folder, 'index.html'), ['main.js', ...imports]);
}

/** Numbers the parts in the order in which scripts run, so that none needs a later one. */
function divide(scripts, outputs) {
  const sizes = scripts.map((name) => outputs[name].bytes);
  const whole = sizes.reduce((sum, size) => sum + size, 0);
  const parts = Math.ceil(whole / partSize);
  let before = 0;
  return Object.fromEntries(
    scripts.map((name, index) => {
      const part = Math.floor((before / whole) * parts);
      before += sizes[index];
      return [name, part];
    }),
  );
}

/** Numbers them on, and leaves to each only what no earlier one brings. Gives the number of all parts. */
function addLaterGroups(partOf, outputs) {
  let parts = partOf['main.js'] + 1;
  for (const sources of laterGroups) {
    const entries = Object.keys(outputs).filter((name) => sources.includes(outputs[name].entryPoint));
    for (const name of entries.flatMap((entry) => loadedWith(entry, outputs))) {
      partOf[name] ??= parts;
    }
    parts++;
  }
  return parts;
}

async function askAtOnce(page, scripts) {
  const html = (await readFile(page, 'utf8')).replace(/<link rel="modulepreload"[^>]*>/g, '');
  const links = scripts.map((name) => `<link rel="modulepreload" href="${name}">`);
  await writeFile(page, html.replace('<link rel="stylesheet"', `${links.join('')}$&`));
}
