import type { CapabilityName } from '@app/server/session/capabilities.actions';

export enum TutorialStatus {
  DEFERRED = 'deferred',
  COMPLETE = 'complete',
}

export interface TutorialItem {
  id: string;
  /** Title and subtitle are translation keys. */
  title: string;
  subtitle?: string;
  /** A file of the folder "assets/tutorials". */
  imageName?: string;
  /** None while the tutorial is still to be shown. */
  completionStatus?: TutorialStatus;
  expiryDate?: Date;
  displayCapabilities?: CapabilityName[];
}

/** The tutorials of one page. */
export interface TutorialTarget {
  /** A text is the whole address with its query. */
  url: string | RegExp;
  tutorials: TutorialItem[];
}

export const tutorialTargets: TutorialTarget[] = [
  {
    url: '/main/tabs/overview/share-price-details',
    tutorials: [
      {
        id: 'SHARE_PRICE_CHART_INTERACTIVE_MODE_1',
        title: 'discover.title.TutorialSharePriceChartInteractiveMode1',
        subtitle: 'discover.text.TutorialSharePriceChartInteractiveMode1',
        imageName: 'share-price-chart-interactive-mode-1.svg',
      },
    ],
  },
  {
    url: '/main/tabs/overview',
    tutorials: [
      {
        id: 'OP12',
        title: 'discover.title.SystemNotifications',
        subtitle: 'discover.text.SystemNotifications',
        imageName: 'system-notifications.svg',
      },
    ],
  },
];
