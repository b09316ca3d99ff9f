/*
 * Builds the client in watch mode, waits for its page, then starts a watching server over the same
 * folder. Both processes keep running side by side. Whichever ends first takes the other down
 * through stop, with exit code 1.
 */
import { existsSync, rmSync } from 'node:fs';
import { setTimeout as wait } from 'node:timers/promises';
import { installPackages } from './install.mjs';
import { run, stopAll } from './processes.mjs';

const folder = 'dist/development';
const port = process.env.PORT ?? '4200';

await installPackages();
// The loop below takes this file as proof of a finished build, so an old one would start the
// server early.
rmSync(`${folder}/index.html`, { force: true });
console.log('Building the client');

const build = run('npx', ['ng', 'build', '-c', 'development', '--watch']);
const tellOfFaults = (text) => /[✘▲]/.test(text) && console.log(String(text));
build.child.stdout.on('data', tellOfFaults);
build.child.stderr.on('data', tellOfFaults);

const ended = build.ended.then(({ output }) => stop(output));
while (!existsSync(`${folder}/index.html`)) {
  // A build that ends before writing the page exits through stop, instead of leaving this loop
  // polling.
  await Promise.race([wait(200), ended]);
}

const server = run('npx', [
  'tsx',
  'watch',
  '--include',
  'participant-server/**/*',
  'participant-server/main.ts',
  '--port',
  port,
  '--client',
  folder,
]);
server.child.stdout.on('data', (text) => {
  if (String(text).includes('http://')) {
    console.log(`\n  http://localhost:${port}\n  User ID 10000001, password Harvest-2024 (more in README.md)\n`);
  }
});
server.child.stderr.on('data', (text) => process.stderr.write(text));
stop((await server.ended).output);

function stop(output) {
  console.error(output);
  stopAll();
  process.exit(1);
}
