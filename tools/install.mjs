import { existsSync, readFileSync } from 'node:fs';
import { findChromium } from './chromium.mjs';
import { run } from './processes.mjs';

/** Installs the packages when some are missing or other than the lock wants them. */
export async function installPackages() {
  if (!arePackagesCurrent()) {
    console.log('Installing packages');
    await mustSucceed('npm', ['ci', '--no-audit', '--no-fund', '--prefer-offline']);
  }
}

function arePackagesCurrent() {
  const installedLock = 'node_modules/.package-lock.json';
  if (!existsSync(installedLock)) {
    return false;
  }
  const installed = packagesOf(installedLock);
  return Object.entries(packagesOf('package-lock.json')).every(
    ([path, { version, optional }]) => path === '' || optional || installed[path]?.version === version,
  );
}

function packagesOf(lock) {
  return JSON.parse(readFileSync(lock, 'utf8')).packages;
}

/**
 * Gives the browser for the tests, which only Debian's administrator gets without asking. They see whether texts fit, and so
 * need one of the app's own typefaces: what a bare Linux takes in their place is wider than any phone's.
 */
export async function installChromium() {
  const packages = [
    ...(findChromium() ? [] : ['chromium', 'chromium-headless-shell']),
    ...((await hasTypeface()) ? [] : ['fonts-inter']),
  ];
  if (packages.length > 0 && process.getuid?.() === 0 && existsSync('/etc/debian_version')) {
    console.log(`Installing ${packages.join(', ')}`);
    await mustSucceed('apt-get', ['update']);
    await mustSucceed('apt-get', ['install', '--yes', '--no-install-recommends', ...packages]);
  }
  const chromium = findChromium();
  if (!chromium) {
    console.error('Install Chromium (on Debian: apt-get install chromium) or name it in the setting CHROMIUM.');
    process.exit(1);
  }
  return chromium;
}

async function hasTypeface() {
  const { succeeded, output } = await run('fc-list', ['Inter']).ended;
  return process.platform !== 'linux' || (succeeded && output !== '');
}

async function mustSucceed(command, args) {
  const { succeeded, output } = await run(command, args).ended;
  if (!succeeded) {
    console.error(output);
    process.exit(1);
  }
}
