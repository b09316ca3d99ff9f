import { readdirSync } from 'node:fs';
import type { Services } from './services.ts';

interface Controller {
  register?: (services: Services) => void;
}

/** Every file in a folder beside this one that exports a `register` function is a controller. */
export async function registerControllers(services: Services): Promise<void> {
  const files = readdirSync(new URL('.', import.meta.url), { recursive: true, encoding: 'utf8' })
    .map((name) => name.replaceAll('\\', '/'))
    .filter((name) => /\/.+\.ts$/.test(name));
  const modules: Controller[] = await Promise.all(files.map((name) => import(`./${name}`)));
  modules.forEach(({ register }) => register?.(services));
}
