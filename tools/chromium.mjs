import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const wholeBrowsers = ['chromium', 'chromium-browser', 'google-chrome'];
/** Without a window of its own a browser takes a third less of the processor. */
const withoutWindow = 'chromium-headless-shell';

/** The browser named by the setting CHROMIUM, else the first one on the path; speed is measured in what people use. */
export function findChromium({ prefersWhole = false } = {}) {
  const names = prefersWhole ? [...wholeBrowsers, withoutWindow] : [withoutWindow, ...wholeBrowsers];
  const onPath = (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find(isExecutable);
  return process.env.CHROMIUM || onPath;
}

function isExecutable(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
