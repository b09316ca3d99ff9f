import { completePrerequisite } from '../participants/participants.ts';
import type { Services } from '../services.ts';
import { choiceField, pictureField, section, textField } from './fields.ts';
import { registerSteps, type Entries, type Say, type Step } from './steps.ts';

/** The survey about the app, and forms whose type the app only hands on. */
export function register(services: Services): void {
  registerSteps(services, 'satisfactionSurvey', askForOpinion);
  for (const [type, prerequisite] of Object.entries(taxForms)) {
    registerSteps(services, type, askForResidence, (participant, _id, entries) => {
      if (isAnswered(entries)) {
        completePrerequisite(participant, prerequisite);
      }
    });
  }
}

/** What each form fulfils. */
const taxForms = { flexForms: '', crsFatcaTaxForm: 'CRS_FATCA_TAX_FORM', usTaxForms: 'US_TAX_FORM' };

const isAnswered = (entries: Entries) => entries['RESIDENCE']?.value === 'HERE';

const faces = ['very-sad-face', 'sad-face', 'neutral-face', 'happy-face', 'very-happy-face'];

function header(title: string, text: string) {
  return { FLEX_FORM_HEADER: section(`<h1>${title}</h1><p>${text}</p>`) };
}

function askForOpinion(say: Say): Step[] {
  return [
    {
      text: say('Your opinion', 'Ihre Meinung'),
      key: 'OPINION',
      content: () => ({
        sections: {
          ...header(
            say('How do you like the app?', 'Wie gefällt Ihnen die App?'),
            say('Two questions.', 'Zwei Fragen.'),
          ),
          FLEX_FORM_BODY: section(null, [
            pictureField(
              'MOOD',
              say('All in all', 'Alles in allem'),
              Object.fromEntries(faces.map((face) => [face, face])),
            ),
            {
              ...textField('COMMENT', say('What could be better?', 'Was könnte besser sein?'), { mandatory: false }),
              $type: 'TextAreaFieldOfString',
            },
          ]),
        },
      }),
      outcomes: [{ type: 'SEND', description: say('Send', 'Senden') }],
    },
    {
      text: say('Review', 'Bewertung'),
      key: 'REVIEW',
      content: () => ({
        sections: {
          ...header(say('Thank you!', 'Vielen Dank!'), say('Would you tell others too?', 'Sagen Sie es auch anderen?')),
          FLEX_FORM_BODY: section(null, [
            pictureField('REVIEW_US', '', {
              Y: say('Review the app', 'App bewerten'),
              N: say('Not now', 'Nicht jetzt'),
            }),
          ]),
        },
      }),
      outcomes: [{ type: 'FINISH', description: say('Finish', 'Fertig') }],
    },
  ];
}

/** Who does not answer has not finished: an onboarding ends there. */
function askForResidence(say: Say): Step[] {
  return [
    {
      text: say('Tax residence', 'Steuerlicher Wohnsitz'),
      key: 'RESIDENCE/1',
      content: () => ({
        sections: {
          ...header(
            say('Where do you pay taxes?', 'Wo zahlen Sie Steuern?'),
            say('The law asks us.', 'Das Gesetz verlangt es.'),
          ),
          FLEX_FORM_BODY: section(null, [
            choiceField('RESIDENCE', say('Country', 'Land'), {
              HERE: say('Only in Switzerland', 'Nur in der Schweiz'),
              LATER: say('I do not know yet', 'Das weiss ich noch nicht'),
            }),
          ]),
        },
      }),
      outcomes: [{ type: 'SUBMIT', description: say('Submit', 'Einreichen') }],
    },
    {
      text: say('Done', 'Fertig'),
      key: 'DONE',
      content: (entries) => ({
        terminalStatus: isAnswered(entries) ? 'COMPLETE' : 'INCOMPLETE',
        sections: isAnswered(entries)
          ? header(say('Your form is complete', 'Ihr Formular ist vollständig'), say('Thank you.', 'Vielen Dank.'))
          : header(
              say('Your form is not complete', 'Ihr Formular ist unvollständig'),
              say('Come back soon.', 'Bis bald.'),
            ),
      }),
    },
  ];
}
