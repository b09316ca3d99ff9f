import { availableParallelism } from 'node:os';
import { stripVTControlCharacters } from 'node:util';
import { installChromium, installPackages } from './install.mjs';
import { run, stopAll } from './processes.mjs';

/** The production build checks the templates that these share with it, and the step for types all the rest. */
const isChecked = { NG_BUILD_TYPE_CHECK: 'false' };

/** In the order in which they start: the browser tests take longest, and the short steps fill their pauses. */
const steps = [
  { name: 'production build', script: 'build' },
  { name: 'development build', script: 'build:development', settings: isChecked },
  { name: 'release build', script: 'build:release', settings: isChecked },
  { name: 'unit tests', script: 'unit' },
  { name: 'browser tests', script: 'browser', after: ['production build', 'development build', 'release build'] },
  { name: 'types', script: 'types' },
  { name: 'lint', script: 'lint' },
  { name: 'formatting', script: 'format:check' },
  { name: 'texts', script: 'texts' },
];
const mostAtOnce = Math.max(1, Math.floor(availableParallelism() / 2));

const seconds = (since) => `${((performance.now() - since) / 1000).toFixed(1).padStart(6)} s`;

const start = performance.now();
[process.env.CHROMIUM] = await Promise.all([installChromium(), installPackages()]);
process.env.CI ??= 'true';
process.env.NG_CLI_ANALYTICS = 'false';

let passed = 0;
const waiting = [...steps];
const done = new Set();
const running = new Map();

while (waiting.length > 0 || running.size > 0) {
  for (const step of waiting.filter(({ after = [] }) => after.every((name) => done.has(name)))) {
    if (running.size < mostAtOnce) {
      waiting.splice(waiting.indexOf(step), 1);
      running.set(step.name, perform(step));
    }
  }
  const { name, succeeded, output, time } = await Promise.race(running.values());
  running.delete(name);
  done.add(name);
  const tests = countPassed(output);
  passed += tests;
  console.log(`${time}  ${name}${tests ? `: ${tests} passed` : ''}${succeeded ? '' : ' FAILED'}`);
  const secondTries = stripVTControlCharacters(output).match(/^ *\d+ flaky\n(?: {4}.*\n)+/m);
  if (secondTries) {
    console.log(`Passed only at the second try, ${secondTries[0].trim()}`);
  }
  if (!succeeded) {
    stopAll();
    console.log(output);
    process.exit(1);
  }
}
console.log(`${seconds(start)}  in all\n${passed} passed, 0 failed`);

/** Both test runners close with a line such as "1355 passed"; the one for units counts its files on a line before. */
function countPassed(output) {
  const counts = stripVTControlCharacters(output).matchAll(/^ *(?:Tests +)?(\d+) passed/gm);
  return Number([...counts].at(-1)?.[1] ?? 0);
}

async function perform({ name, script, settings }) {
  const began = performance.now();
  const env = { ...process.env, ...settings };
  const { succeeded, output } = await run('npm', ['run', '--silent', script], { env }).ended;
  return { name, succeeded, output, time: seconds(began) };
}
