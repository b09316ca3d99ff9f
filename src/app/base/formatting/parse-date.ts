/*
 * Turns a typed date into a Date by cutting it at the separators of the short pattern and giving
 * each piece the role that its place in the pattern implies. Day, month and year are then read
 * independently, each with its own fallback, so one bad piece does not spoil the others. Month
 * names come from the same settings as the pattern.
 */
import { Latinise } from '../text';
import { currentInfo } from './current-settings';

const LATEST_YEAR = 2100;

/** Reads a date typed in the participant's short pattern. What is missing or unreadable falls back to a near value. */
export function ParseDate(text: string | null | undefined): Date {
  if (!text) {
    return new Date();
  }
  // Lower case lets MMM and mm be found by the same letter.
  const pattern = currentInfo().shortDatePattern.toLowerCase();
  const separators = separatorsOf(pattern);
  const parts = text.split(anyOf(separators)).filter((part) => part.trim());
  const partFor = (letter: string): string | undefined => parts[placeOf(letter, pattern)];
  return new Date(
    yearOf(partFor('y'), pattern.includes('yyyy')),
    monthOf(partFor('m'), separators) - 1,
    dayOf(partFor('d')),
  );
}

/**
 * Gives the rank among day, month and year, not the character position: in dd/mmm/yyyy the month
 * starts at 3 but has place 1.
 */
function placeOf(letter: string, pattern: string): number {
  const position = pattern.indexOf(letter);
  const others = ['d', 'm', 'y'].filter((other) => other !== letter).map((other) => pattern.indexOf(other));
  if (others.every((other) => position < other)) {
    return 0;
  }
  return others.every((other) => position > other) ? 2 : 1;
}

function separatorsOf(pattern: string): string[] {
  const pieces = pattern.split(/[dmy]+/).map((piece) => (/[,\-\\/]/.test(piece) ? piece.trim() : piece));
  // A slash is accepted whatever the pattern; empty pieces must go, as they would match between
  // any two characters.
  return [...new Set([...pieces, '/'])].filter((piece) => piece);
}

function anyOf(separators: string[]): RegExp {
  // Escaping keeps a dot from matching every character, and the repetition treats a run of
  // separators as one cut.
  return new RegExp(`(?:${separators.map((text) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')).join('|')})+`);
}

function allDigits(part: string | undefined): part is string {
  return part !== undefined && /^[0-9]+$/.test(part);
}

function dayOf(part: string | undefined): number {
  return allDigits(part) ? clamp(Number(part), 31) : 1;
}

function yearOf(part: string | undefined, fourDigits: boolean): number {
  const thisYear = new Date().getFullYear();
  if (!allDigits(part) || Number(part) < 1) {
    return thisYear;
  }
  if (!fourDigits && part.length <= 2) {
    // A short year takes the current century: 24 typed in 2025 becomes 2024.
    return Number(String(thisYear).slice(0, 2) + part);
  }
  return Math.min(Number(part), LATEST_YEAR);
}

function monthOf(part: string | undefined, separators: string[]): number {
  if (!part) {
    return new Date().getMonth() + 1;
  }
  if (allDigits(part)) {
    return clamp(Number(part), 12);
  }
  const names = currentInfo().abbreviatedMonthNames;
  const exact = names.map(withoutDots).indexOf(withoutDots(part)) + 1;
  // No exact match leaves 0, which hands over to the looser search.
  return exact || monthNamedLike(part, names, separators);
}

function clamp(value: number, highest: number): number {
  return Math.min(Math.max(value, 1), highest);
}

const plain = (text: string): string => Latinise(text.toLowerCase());
const withoutDots = (text: string): string => plain(text.replaceAll('.', ''));

/**
 * Month names may hold a separator of the pattern, such as the dot of "Mar." in "d.MMM.yyyy", and then lose it when
 * the text is cut.
 */
function monthNamedLike(part: string, names: string[], separators: string[]): number {
  const shared = separators.map((text) => text.trim()).filter((text) => names.some((name) => name.includes(text)));
  if (!shared.length) {
    // The first name containing the typed text wins, so "ju" finds Jun before Jul; no match means
    // January.
    return names.findIndex((name) => plain(name).includes(plain(part))) + 1 || 1;
  }
  const typed = withoutDots(part);
  // Tries the typed name with the separator added at either end or that many characters removed.
  // With a dot, "Sept" is shortened to "sep" and matches "Sep." as month 9.
  const spellings = shared.flatMap((text) => [
    text + typed,
    typed + text,
    typed.startsWith(text) ? typed.slice(text.length) : typed,
    typed.length > text.length ? typed.slice(0, typed.length - text.length) : typed,
  ]);
  const month = names.findIndex((name) => spellings.includes(withoutDots(name))) + 1;
  return month || Number(part.replace(/[^0-9]/g, '')) || 1;
}
