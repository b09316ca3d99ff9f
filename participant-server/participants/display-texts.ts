import { type Participant, preference } from './participants.ts';
import { globalizationInfo } from '../globalization/locales.ts';

/** Texts that the platform itself writes, in the participant's language and formats. */
export function displayTexts(participant: Participant) {
  const language = preference(participant, 'LANGUAGE');
  const info = globalizationInfo(preference(participant, 'FORMATTING'), language);
  return {
    say: (en: string, de: string): string => (language === 'de' ? de : en),
    /** Of a local date-time. */
    date: (dateTime: string): string => {
      const [year, month, date] = dateTime.slice(0, 10).split('-');
      return info.shortDatePattern.replace('yyyy', year).replace('MM', month).replace('dd', date);
    },
    whole: (number: number): string => String(number).replace(/\B(?=(\d{3})+$)/g, info.numberGroupSeparator),
  };
}
