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
  return states.filter((path) => path.endsWith('.state.ts') && firstFiles.includes(path));
}
