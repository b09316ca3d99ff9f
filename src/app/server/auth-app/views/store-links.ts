import { settings } from '@app/base/settings/settings';
import type { AuthAppPicture } from '../auth-app-session';

export interface AuthAppStoreLink {
  url: string;
  icon: AuthAppPicture;
}

const usualBadges = 2;

/** The badges that lead to the authenticator app; testers get it from a page of their own. */
export function AppStoreLinks(showAll?: boolean | 1 | 0 | null, isTest = isTestHost()): AuthAppStoreLink[] {
  const { ios, android, baidu } = settings.storePages.authenticator;
  const { downloadPage } = settings.authenticatorTest;
  const links: [name: string, url: string][] = isTest
    ? [
        ['Google Play', downloadPage],
        ['Apple', downloadPage],
        ['Baidu', downloadPage],
      ]
    : [
        ['Apple', ios],
        ['Google Play', android],
        ['Baidu', baidu],
      ];
  return links
    .filter(([, url]) => !!url)
    .slice(0, showAll ? undefined : usualBadges)
    .map(([name, url]) => ({ url, icon: badge(name) }));
}

function isTestHost(): boolean {
  return settings.authenticatorTest.hosts.includes(location.hostname);
}

function badge(name: string): AuthAppPicture {
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" width="135" height="40"><rect width="135" height="40" rx="7" fill="#12263a"/>` +
    `<text x="67.5" y="26" fill="#fff" font-family="sans-serif" font-size="16" font-weight="600" text-anchor="middle">${name}</text></svg>`;
  return { content: btoa(svg), mimeType: 'image/svg+xml', alternative: name };
}
