import { readFile, rm, writeFile } from 'node:fs/promises';
import { join, relative, resolve } from 'node:path';
import { rolldown } from 'rolldown';
import { loadedWith } from './first-scripts.mjs';

/** A browser reads several parts side by side; one large script would keep the first page waiting. */
const partSize = 300_000;

/** Joins the hundreds of small scripts of a build to few. What every start loads becomes parts that are asked for at once. */
export async function packScripts(folder, { outputs }) {
  const partOf = divide(loadedWith('main.js', outputs), outputs);
  const nameOf = (file) => relative(resolve(folder), file);
  const bundle = await rolldown({ input: resolve(folder, 'main.js'), external: (address) => !/^[./]/.test(address) });
  const { output } = await bundle.generate({
    minify: { mangle: false, compress: false },
    chunkFileNames: 'chunk-[hash].js',
    codeSplitting: {
      // What is in no group stays with the first script.
      groups: Array.from({ length: partOf['main.js'] }, (_, part) => ({
        name: `part-${part}`,
        test: (file) => partOf[nameOf(file)] === part,
      })),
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

async function askAtOnce(page, scripts) {
  const html = (await readFile(page, 'utf8')).replace(/<link rel="modulepreload"[^>]*>/g, '');
  const links = scripts.map((name) => `<link rel="modulepreload" href="${name}">`);
  await writeFile(page, html.replace('<link rel="stylesheet"', `${links.join('')}$&`));
}
