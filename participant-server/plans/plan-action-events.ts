import { displayTexts } from '../participants/display-texts.ts';
import type { Plan } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import { typeOf } from '../participants/valuation.ts';

/** What the participant can do about a plan now. */
export function planActionEvents(participant: Participant, plan: Plan) {
  const { say } = displayTexts(participant);
  if (typeOf(plan) !== 'ESPP') {
    return [];
  }
  return [
    {
      title: say('Rules of the plan', 'Regeln des Plans'),
      description: say(
        'Read how your contributions become shares, and when you may sell them.',
        'Lesen Sie, wie aus Ihren Beiträgen Aktien werden und wann Sie sie verkaufen dürfen.',
      ),
      actions: [{ navigateTo: `/services/documents/get?id=rules-${plan.id}`, navigationType: 'DOCUMENT' }],
    },
  ];
}
