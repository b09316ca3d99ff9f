import { findSessionStatesInFirstBundle } from './check-first-bundle.mjs';
import { run } from './processes.mjs';

// Without it a start loads a hundred small files, and a fifth more in all.
const env = { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: '1' };
const options = process.argv.slice(2);
const isProduction = options.length === 0 || options.includes('production');
const { succeeded } = await run('npx', ['ng', 'build', ...options, ...(isProduction ? ['--stats-json'] : [])], {
  show: true,
  env,
}).ended;
if (!succeeded) {
  process.exit(1);
}
const misplaced = isProduction ? await findSessionStatesInFirstBundle('dist/client') : [];
if (misplaced.length > 0) {
  console.error(`The first bundle holds states of a session. Read them through a StateToken:\n${misplaced.join('\n')}`);
  process.exit(1);
}
