import { displayTexts } from '../participants/display-texts.ts';
import type { Participant } from '../participants/participants.ts';
import type { Task } from '../tasks/tasks.ts';
import { day } from '../values.ts';

/** Every election asks to be made until it is closed; one that is made stays to be looked at. */
export function tasksOfElections(participant: Participant): Task[] {
  const { say } = displayTexts(participant);
  return (participant.taxElections ?? []).map(({ id, awards, status, openUntil, isPreElected }) => ({
    id,
    title: say(`Tax on ${awards}`, `Steuer auf ${awards}`),
    description: isPreElected
      ? say('Your company has chosen for you. You can change it.', 'Ihr Unternehmen hat für Sie gewählt.')
      : say('Choose how it is paid.', 'Wählen Sie, wie sie bezahlt wird.'),
    periods: [{ start: day(-30), end: openUntil }],
    status: status === 'NEW' ? 'IDLE' : 'ACTED',
    actions: [{ title: 'tasks.button.Continue', action: 'tavElection' }],
  }));
}
