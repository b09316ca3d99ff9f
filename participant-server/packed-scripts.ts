import { readFile, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';

const packed = new Map<string, { changed: number; script: Promise<Buffer> }>();

/** Packs a script of the client once, as a real host does: the first one is large, and every start asks for it. */
export async function readPackedScript(folder: string, pathname: string): Promise<Buffer | null> {
  // The builds put all of their scripts side by side.
  const [name] = /^\/[\w-]+\.js$/.exec(pathname) ?? [];
  const file = name && join(folder, name);
  const changed = file && (await stat(file).catch(() => null))?.mtimeMs;
  if (!changed) {
    return null;
  }
  const known = packed.get(file);
  if (known?.changed === changed) {
    return known.script;
  }
  const script = readFile(file).then((text) => promisify(gzip)(text));
  packed.set(file, { changed, script });
  return script;
}
