import { randomUUID } from 'node:crypto';
import { invalidRequest, type ServerMessage } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { Participant } from '../participants/participants.ts';
import type { Services } from '../services.ts';

export type Say = ReturnType<typeof displayTexts>['say'];

/** What was entered, by the names of the fields; a masked value that nobody changed is null. */
export type Entries = Record<string, { value: unknown; displayValue: string | null } | undefined>;

interface Outcome {
  type: string;
  description: string;
  action?: string;
  confirmation?: object[];
}

export interface Step {
  /** The title. */
  text: string;
  key?: string;
  /** What the participant sees, made of what the step before was left with. */
  content: (entries: Entries) => { sections: object } & Record<string, unknown>;
  outcomes?: Outcome[];
  refuse?: (entries: Entries) => ServerMessage[];
}

interface Start {
  id: string | null;
}

interface Answer {
  type: string;
  flowId: string;
  key?: string;
  data: Entries | null;
}

/**
 * Leads through steps one after the other: the answer to each step's outcome is the content of the next. Behind the last
 * one of a flexible form there is none.
 */
export function registerSteps(
  services: Services,
  controller: string,
  describe: (say: Say) => Step[],
  finish: (participant: Participant, id: string | null, entries: Entries) => void = () => undefined,
): void {
  const stepsOf = (participant: Participant) => describe(displayTexts(participant).say);
  const details = (step: Step | undefined, flowId: string, entries: Entries) =>
    step ? { flowId, key: step.key, outcomes: step.outcomes ?? [], ...step.content(entries) } : { flowId };

  services.post<Start>(controller, 'init', ({ participant, body }) => {
    const steps = stepsOf(participant);
    return {
      stepsDescription: steps.map(({ text, key }, position) => ({ text, key, action: `step${position + 1}` })),
      // The id travels with the flow, so that its end knows what it was about.
      step: details(steps[0], `${body.id ?? ''}#${randomUUID()}`, {}),
    };
  });

  const { length } = describe((english) => english);
  for (let position = 0; position < length; position++) {
    services.post<Answer>(controller, `step${position + 1}`, ({ participant, body }) => {
      const steps = stepsOf(participant);
      const entries = body.data ?? {};
      const refusals = steps[position].refuse?.(entries) ?? [];
      if (refusals.length > 0) {
        throw invalidRequest(...refusals);
      }
      if (position + 2 >= length) {
        finish(participant, body.flowId.split('#')[0] || null, entries);
      }
      return details(steps[position + 1], body.flowId, entries);
    });
  }
}
