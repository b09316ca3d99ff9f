import { dirname } from 'node:path';

/** Names the scripts that load with one, in the order in which they run. */
export function loadedWith(first, outputs) {
  const visited = new Set();
  const inOrder = [];
  const visit = (name) => {
    if (visited.has(name)) {
      return;
    }
    visited.add(name);
    outputs[name].imports
      .filter(({ kind, external }) => kind === 'import-statement' && !external)
      .forEach(({ path }) => visit(path));
    inOrder.push(name);
  };
  visit(first);
  return inOrder;
}

/** Every start pays for its first scripts, so what only a session needs has no business in them. */
export function findSessionStatesInFirstScripts({ inputs, outputs }) {
  const registers = Object.keys(inputs).filter((path) =>
    /^src\/app\/(signed-in-states|routes\/.+\.routes)\.ts$/.test(path),
  );
  const states = registers.flatMap((register) => inputs[register].imports.map(({ path }) => path));
  const firstFiles = loadedWith('main.js', outputs).flatMap((name) => {
    const { inputs: files } = outputs[name];
    return Object.keys(files).filter((path) => files[path].bytesInOutput > 0);
  });
  const ofEveryStart = statesImportedBy('src/app/root-states.ts', inputs);
  // An action brings the state that it stands beside.
  const children = states
    .filter(isState)
    .flatMap((path) =>
      statesImportedBy(path, inputs).filter(
        (child) => dirname(child) === dirname(path) && !ofEveryStart.includes(child),
      ),
    );
  return [...new Set([...states, ...children])].filter((path) => isState(path) && firstFiles.includes(path));
}

const isState = (path) => /\.states?\.ts$/.test(path);

function statesImportedBy(file, inputs) {
  return inputs[file].imports.map(({ path }) => path).filter(isState);
}
