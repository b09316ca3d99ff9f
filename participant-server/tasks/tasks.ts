import type { Services } from '../services.ts';
import { day } from '../values.ts';

/** What the participant is asked to do. A notification on the phone names its task by the task's id. */
export function register(services: Services): void {
  services.post('taskManager', 'get', () => ({ entries: tasks() }));
  services.post<{ monitorRuleId: string }>(
    'pushNotification',
    'get',
    ({ body }) => tasks().find(({ id }) => id === body.monitorRuleId),
    { types: ['PushNotificationRequest'] },
  );
}

interface Task {
  id: string;
  title: string;
  subTitle?: string;
  planIndex?: number;
  description: string;
  periods: { start: string; end: string }[];
  status: 'ACTED' | 'IDLE' | 'ASAP';
  actions: { title: string; action: string; argument?: unknown; argumentExtension?: { navigateTo: string } }[];
}

function tasks(): Task[] {
  return [
    {
      id: '501',
      title: 'Keep your accounts up to date',
      description: 'Payments go to the accounts that you name in the app.',
      periods: [{ start: day(-10), end: day(20) }],
      status: 'IDLE',
      actions: [{ title: 'tasks.button.Continue', action: 'navigateToPage', argument: 'USER_ACCOUNTS' }],
    },
    {
      id: '502',
      title: 'Read the plan rules',
      subTitle: 'Share Purchase Plan',
      planIndex: 1,
      description: 'The rules of your plan have changed.',
      periods: [{ start: day(-40), end: day(-5) }],
      status: 'ACTED',
      actions: [],
    },
  ];
}
