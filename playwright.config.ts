import { defineConfig } from '@playwright/test';
import { createServer, type AddressInfo } from 'node:net';
import { findChromium } from './tools/chromium.mjs';

/** Taken once for a run and handed on to its workers, so that several runs on one machine never meet. */
async function portFor(setting: string): Promise<number> {
  process.env[setting] ??= await new Promise<string>((found) => {
    const probe = createServer().listen(0, '127.0.0.1', () => {
      const { port } = probe.address() as AddressInfo;
      probe.close(() => found(String(port)));
    });
  });
  return Number(process.env[setting]);
}

const measures = !!process.env['MEASURES'];
const clientPort = await portFor('CLIENT_PORT');
const galleryPort = await portFor('GALLERY_PORT');
const releasePort = await portFor('RELEASE_PORT');
const clientFolder = process.env['CLIENT'] ?? 'dist/client';
const galleryFolder = process.env['GALLERY'] ?? 'dist/development';

/**
 * A worker plays its journeys in one process, which compiles the app once and spends nothing on optimising it: that saves
 * a third of the processor's time. What draws and what calls the server need no processes of their own.
 */
const sparingProcessor = [
  '--in-process-gpu',
  '--enable-features=NetworkServiceInProcess2',
  '--renderer-process-limit=1',
  '--disable-site-isolation-trials',
  '--js-flags=--max-opt=1,--no-flush-bytecode,--no-script-streaming',
];

/** In points: 390x844 unless the setting names others. */
const [width, height] = (process.env['SCREEN'] ?? '390x844').split('x').map(Number);

const server = (port: number, folder: string) => ({
  command: `node --import tsx participant-server/main.ts --port ${port} --client ${folder}`,
  url: `http://localhost:${port}/control/calls`,
});

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  forbidOnly: !!process.env['CI'],
  // What measures time or memory needs the machine for itself: `npm run bench` plays it.
  grep: measures ? /@measures/ : undefined,
  grepInvert: measures ? undefined : /@measures/,
  // A journey waits for half of its time: for pages that slide, and until a tap counts.
  workers: measures ? 1 : process.env['CI'] ? '175%' : undefined,
  // The second try leaves a trace of what went wrong in the first. `npm test` counts it, and names the journey.
  retries: process.env['CI'] ? 1 : 0,
  failOnFlakyTests: !process.env['CI'],
  // A journey crosses many pages, and the machine that plays it may have other work.
  timeout: 90_000,
  expect: { timeout: 12_000 },
  // What went wrong stands at the end, where a shortened log still has it.
  reporter: [[process.env['CI'] ? 'dot' : 'line']],
  use: {
    viewport: { width, height },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'en-GB',
    timezoneId: process.env['ZONE'] ?? 'Europe/Zurich',
    trace: process.env['CI'] ? 'on-first-retry' : 'retain-on-failure',
    reuseContext: !measures,
    launchOptions: { executablePath: findChromium(), args: measures ? [] : sparingProcessor },
  },
  projects: [
    { name: 'client', testIgnore: ['gallery/**', 'on-a-phone/**'], use: { baseURL: `http://localhost:${clientPort}` } },
    { name: 'gallery', testMatch: 'gallery/**', use: { baseURL: `http://localhost:${galleryPort}` } },
    { name: 'phone', testMatch: 'on-a-phone/**', use: { baseURL: `http://localhost:${releasePort}` } },
  ],
  webServer: [
    server(clientPort, clientFolder),
    server(galleryPort, galleryFolder),
    server(releasePort, 'dist/release'),
  ],
});
