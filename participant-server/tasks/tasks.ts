/*
 * Builds the participant's task list and serves it in two ways: whole to the task manager, or as
 * the single task that a push notification names. Both go through `tasks`, which makes the list
 * anew on each call, so a task finished in between shows its new status. Fixed tasks come first
 * and those derived from elections are appended.
 */
import { displayTexts } from '../participants/display-texts.ts';
import type { Participant } from '../participants/participants.ts';
import { tasksOfElections } from '../elections/tasks-of-elections.ts';
import type { Services } from '../services.ts';
import { day } from '../values.ts';

/** What the participant is asked to do. A notification on the phone names its task by the task's id. */
export function register(services: Services): void {
  services.post('taskManager', 'get', ({ participant }) => ({ entries: tasks(participant) }));
  // An id that matches no task yields undefined here, not a refusal.
  services.post<{ monitorRuleId: string }>(
    'pushNotification',
    'get',
    ({ participant, body }) => tasks(participant).find(({ id }) => id === body.monitorRuleId),
    { types: ['PushNotificationRequest'] },
  );
}

export interface Task {
  id: string;
  title: string;
  subTitle?: string;
  planIndex?: number;
  description: string;
  /**
   * May be empty, as for the letter with status "ASAP", which has no time frame.
   */
  periods: { start: string; end: string }[];
  /**
   * Set by hand or from the finished tasks, not worked out from the periods: task 506 stays "IDLE"
   * though its period ended yesterday.
   */
  status: 'ACTED' | 'IDLE' | 'ASAP';
  /**
   * What the action needs travels in `argument`, such as a page name, or as an address in
   * `argumentExtension`. A task that leaves nothing to do has an empty list.
   */
  actions: { title: string; action: string; argument?: unknown; argumentExtension?: { navigateTo: string } }[];
}

function tasks(participant: Participant): Task[] {
  const { say } = displayTexts(participant);
  // For tasks that end by sending a form. The id must be the one entered in `finishedTasks`, as
  // that alone turns the status to "ACTED"; without such a list the task is idle.
  const form = (id: string, action: string, title: string, description: string): Task => ({
    id,
    title,
    description,
    periods: [{ start: day(-5), end: day(30) }],
    status: participant.finishedTasks?.includes(id) ? 'ACTED' : 'IDLE',
    actions: [{ title: 'tasks.button.Continue', action }],
  });
  // Ids have to stay unique across this list and the tasks of elections, since the notification
  // lookup takes the first match.
  return [
    {
      id: '505',
      title: say('Read the letter about your award', 'Lesen Sie den Brief zu Ihrer Zuteilung'),
      subTitle: 'Restricted Stock Units',
      planIndex: 2,
      description: say('It tells what you have to do and by when.', 'Er sagt, was Sie bis wann tun müssen.'),
      periods: [],
      status: 'ASAP',
      actions: [
        {
          title: 'library.button.Read',
          action: 'document',
          argumentExtension: { navigateTo: '/services/documents/get?id=505' },
        },
      ],
    },
    {
      id: '506',
      title: say('Check who we write to', 'Prüfen Sie, wem wir schreiben'),
      description: say(
        'Your address and phone number are still right?',
        'Stimmen Ihre Adresse und Telefonnummer noch?',
      ),
      periods: [{ start: day(-20), end: day(-1) }],
      status: 'IDLE',
      actions: [
        {
          title: 'tasks.button.Continue',
          action: 'navigateToPageWithAcknowledgement',
          argument: 'USER_DETAILS',
        },
      ],
    },
    {
      id: '501',
      title: say('Keep your accounts up to date', 'Halten Sie Ihre Konten aktuell'),
      description: say(
        'Payments go to the accounts that you name in the app.',
        'Zahlungen gehen auf die Konten, die Sie in der App nennen.',
      ),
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
    form(
      '503',
      'dividendElection',
      say('Choose your dividend', 'Wählen Sie Ihre Dividende'),
      say('As cash or as new shares.', 'In bar oder in neuen Aktien.'),
    ),
    form(
      '504',
      'taxResidence',
      say('Complete your tax data', 'Vervollständigen Sie Ihre Steuerdaten'),
      say('We need your tax number.', 'Wir brauchen Ihre Steuernummer.'),
    ),
    ...tasksOfElections(participant),
  ];
}
