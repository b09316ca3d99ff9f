import { spawn } from 'node:child_process';

const running = new Set();

/** Runs a program of its own process group; gives its outcome with everything it printed. */
export function run(command, args, { show = false, ...options } = {}) {
  const child = spawn(command, args, { detached: true, stdio: ['ignore', 'pipe', 'pipe'], ...options });
  running.add(child);
  let output = '';
  for (const stream of [child.stdout, child.stderr]) {
    stream.on('data', (text) => {
      output += text;
      if (show) process.stdout.write(text);
    });
  }
  const ended = new Promise((resolve) => {
    child.on('error', (error) => (output += error.message));
    child.on('close', (code) => {
      running.delete(child);
      resolve({ succeeded: code === 0, output });
    });
  });
  return { child, ended };
}

/** Ends what was started here, with everything that it started in turn. */
export function stopAll() {
  for (const child of running) {
    try {
      process.kill(-child.pid, 'SIGTERM');
    } catch {
      // It has ended by itself in the meantime.
    }
  }
}

for (const signal of ['SIGINT', 'SIGTERM']) {
  process.on(signal, () => {
    stopAll();
    process.exit(130);
  });
}
