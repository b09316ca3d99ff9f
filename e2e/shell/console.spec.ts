import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from '../support/test';

/** Texts that only the developer console has, as they stand in its sources. */
const traces = ['tlm-console', 'Force logout', 'Simulate user location', 'test-modal'];

function filesWith(text: string, folder: string): string[] {
  return readdirSync(folder).filter(
    (name) => name.endsWith('.js') && readFileSync(`${folder}/${name}`, 'utf8').includes(text),
  );
}

test('no file of a build for participants holds the developer console', () => {
  for (const trace of traces) {
    expect(filesWith(trace, process.env['CLIENT'] ?? 'dist/client'), trace).toEqual([]);
    expect(filesWith(trace, process.env['GALLERY'] ?? 'dist/development'), trace).not.toEqual([]);
  }
});
