/*
 * Builds the help topics for one audience out of the translation dictionary, so a new topic needs
 * only new texts. Keys are filtered by audience, grouped by the topic in their third part and
 * turned into a title with one text per journey. Topics that lack a title, a text or a wanted
 * journey are dropped.
 */
import { From } from '@app/base/sequences';
import { Translator } from '@app/base/translations';
import { InitializeStaticTranslations, textOf } from '../auth-app-texts';

export enum AuthAppHelpAudience {
  PARTICIPANT = 'PARTICIPANT',
  ADMIN = 'ADMIN',
}

/** What a participant wants the authenticator app for. */
export enum AuthAppJourney {
  REGISTRATION = 'REGISTRATION',
  LOGIN = 'LOGIN',
  CHALLENGE = 'CHALLENGE',
  APP = 'APP',
}

export interface AuthAppHelpTopic {
  /** Translation key of the title. */
  key: string;
  title: string;
  /** Plain text or markup. */
  contents: { journey: AuthAppJourney; text: string }[];
  categoryKey: string;
  category: string;
}

export const genericHelpKey = 'qrCodeParticipant.link.GenericHelp';

const adminPrefix = 'qrCodeAdmin.';

/** The topics come from the keys of their texts: "qrCode", audience, kind, topic, and perhaps the journey. */
export function GetHelp(
  audience = AuthAppHelpAudience.PARTICIPANT,
  journeys?: readonly AuthAppJourney[] | null,
): AuthAppHelpTopic[] {
  InitializeStaticTranslations();
  const isForAdmin = audience === AuthAppHelpAudience.ADMIN;
  const keys = Object.keys(Translator.Dictionary).filter(
    (key) =>
      key.startsWith('qrCode') &&
      !key.includes('.link.') &&
      (isForAdmin ? key.startsWith(adminPrefix) : !key.includes(adminPrefix)) &&
      !!Translator.Dictionary[key].trim(),
  );
  return [...From(keys).GroupBy(topicOf)].flatMap(({ Values: topicKeys }) => {
    const key = topicKeys.find((name) => name.includes('.title.'));
    const textKey = topicKeys.find((name) => name.includes('.text.'));
    if (!key || !textKey) {
      return [];
    }
    const text = Translator.Dictionary[textKey];
    const contents = Object.values(AuthAppJourney)
      .filter((journey) => isAbout(textKey, journey) && (!journeys || journeys.includes(journey)))
      .map((journey) => ({ journey, text }));
    if (!contents.length) {
      return [];
    }
    // Counted after the filter on journeys: a general text is filed under LOGIN if only that was
    // wanted, with the key qrCodeParticipant.link.Login.
    const categoryKey =
      contents.length > 1 ? genericHelpKey : `qrCode${capitalised(audience)}.link.${capitalised(contents[0].journey)}`;
    return [{ key, title: Translator.Dictionary[key], contents, categoryKey, category: textOf(categoryKey) ?? '' }];
  });
}

function topicOf(key: string): string {
  // A third part of "Lost_Login" belongs to the topic "Lost", together with a title named just
  // "Lost".
  return (key.split('.')[2] ?? '').split('_')[0];
}

function isAbout(key: string, journey: AuthAppJourney): boolean {
  // A key without an underscore is about every journey; "Lost_Login" is about LOGIN alone.
  return !key.includes('_') || key.toLowerCase().includes(`_${journey.toLowerCase()}`);
}

function capitalised(name: string): string {
  return name[0] + name.slice(1).toLowerCase();
}
