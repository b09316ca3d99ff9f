import { agreements } from '../agreements/agreements.ts';
import { type Answer, file, refusal } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { Plan } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import { awardsOf, quantityOf, reportingCurrency, unitName, worthOf } from '../participants/valuation.ts';
import type { Services } from '../services.ts';
import { day } from '../values.ts';
import { pdf } from './pdf.ts';

interface NamedDocument {
  id: string;
  description: string;
  lines: string[];
}

interface StoredDocument extends NamedDocument {
  documentType: string;
  date: string;
}

const mimeType = 'application/pdf';
const yearsOfStatements = 3;

/** Every document is asked for twice: for its name and kind, and then for the file itself. */
export function register(services: Services): void {
  services.post<{ id?: string | null }>('documents', 'library', ({ participant, body }) => {
    const { plans } = participant.holdings;
    const documents = body.id
      ? plans.filter(({ id }) => id === body.id).flatMap((plan) => documentsOf(participant, plan))
      : libraryOf(participant);
    return {
      documents: documents
        .toSorted((one, other) => other.date.localeCompare(one.date))
        .map(({ id, documentType, date, description }) => ({
          id,
          documentType,
          year: date.slice(0, 4),
          date,
          description,
          url: `/services/documents/get?id=${id}`,
        })),
    };
  });
  services.get('documents', 'get', ({ participant, query }) => {
    const document = [...libraryOf(participant), ...documentsElsewhere(participant)].find(
      ({ id }) => id === query.get('id'),
    );
    if (!document) {
      throw refusal(404, 'NOT_FOUND', 'There is no such document.');
    }
    return nameOrFile(query, document.description, document.lines);
  });
  services.get('statements', 'current', ({ participant, query }) => statement(participant, query));
}

function nameOrFile(query: URLSearchParams, documentName: string, lines: string[]): Answer | object {
  return query.get('downloadType') === 'attachment'
    ? file(`${documentName.replace(/[^\w -]/g, '')}.pdf`, mimeType, pdf(documentName, lines))
    : { documentName, mimeType };
}

function libraryOf(participant: Participant): StoredDocument[] {
  const { say } = displayTexts(participant);
  const guide = {
    id: '7',
    documentType: say('Guide', 'Leitfaden'),
    date: day(-200),
    description: say('Your shares and your taxes', 'Ihre Aktien und Ihre Steuern'),
    lines: [say('Ask your tax adviser about your own case.', 'Fragen Sie Ihre Steuerberatung zu Ihrem Fall.')],
  };
  return [guide, ...participant.holdings.plans.flatMap((plan) => documentsOf(participant, plan))];
}

/** What a task or an agreement leads to. */
function documentsElsewhere(participant: Participant): NamedDocument[] {
  const { say } = displayTexts(participant);
  return [
    {
      id: 'award-letter',
      description: say('Your award', 'Ihre Zuteilung'),
      lines: [say('Accept your award within 30 days.', 'Nehmen Sie Ihre Zuteilung innert 30 Tagen an.')],
    },
    ...agreements(participant).map(({ id, name }) => ({
      id: `agreement-${id}`,
      description: name,
      lines: [say('By accepting you agree to these terms.', 'Mit der Annahme stimmen Sie diesen Bedingungen zu.')],
    })),
  ];
}

function documentsOf(participant: Participant, plan: Plan): StoredDocument[] {
  const { say } = displayTexts(participant);
  const thisYear = Number(day().slice(0, 4));
  const statements = Array.from({ length: yearsOfStatements }, (_, age) => {
    const year = thisYear - 1 - age;
    return {
      id: `statement-${plan.id}-${year}`,
      documentType: say('Statement', 'Auszug'),
      date: `${year}-12-31T00:00:00`,
      description: say(`${plan.name}: statement ${year}`, `${plan.name}: Auszug ${year}`),
      lines: holdingLines(participant, plan, `${year}-12-31`),
    };
  });
  const rules = {
    id: `rules-${plan.id}`,
    documentType: say('Plan rules', 'Planregeln'),
    date: day(-100),
    description: say(`${plan.name}: rules`, `${plan.name}: Regeln`),
    lines: [say('What is locked can be sold from the day of its release.', 'Gesperrtes ist ab Freigabe verkäuflich.')],
  };
  return [rules, ...statements];
}

function statement(participant: Participant, query: URLSearchParams): Answer | object {
  const { say, date } = displayTexts(participant);
  const [from, to] = ['fromDate', 'toDate'].map((name) => query.get(name) ?? '');
  if (![from, to].every((each) => /^\d{4}-\d\d-\d\d$/.test(each)) || from > to) {
    throw refusal(400, 'PROTOCOL', 'A statement needs its first and its last day.');
  }
  const period = `${date(from)} - ${date(to)}`;
  const lines = participant.holdings.plans.flatMap((plan) => ['', plan.name, ...holdingLines(participant, plan, to)]);
  return nameOrFile(query, say('Plan statement', 'Planauszug'), [period, ...lines]);
}

/** What was there on a day, at the prices of today. */
function holdingLines(participant: Participant, plan: Plan, lastDay: string): string[] {
  const { whole } = displayTexts(participant);
  const awards = awardsOf(participant, plan).filter(({ awardedOn }) => awardedOn.slice(0, 10) <= lastDay);
  const worth = worthOf(participant, awards).toFixed(2);
  return [`${whole(quantityOf(awards))} ${unitName(participant, plan)}, ${reportingCurrency(participant)} ${worth}`];
}
