import { run } from './processes.mjs';

// Without it a start loads a hundred small files, and a fifth more in all.
const env = { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: '1' };
const { succeeded } = await run('npx', ['ng', 'build', ...process.argv.slice(2)], { show: true, env }).ended;
process.exit(succeeded ? 0 : 1);
