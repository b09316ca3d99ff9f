import { currentFormattingLocale, currentInfo, setCurrentInfo } from './current-settings';
import { FormatDate, FormatDateTime, FormatDayMonth, FormatMonthYear, FormatTime } from './dates';
import { GlobalizationInfo } from './globalization-info';
import { FormatBoolean, FormatCurrency, FormatNumber, ParseNumber } from './numbers';
import { ParseDate } from './parse-date';

/** The participant's locale settings and all that is written by them. */
export const Globalization = {
  /** Replace the record to change a setting: pages that show formatted values follow a new record only. */
  get GlobalizationInfo(): GlobalizationInfo {
    return currentInfo();
  },
  set GlobalizationInfo(info: GlobalizationInfo) {
    setCurrentInfo(info);
  },

  /** The locale tag of the long date forms. */
  get formattingLocale(): string | null {
    return currentFormattingLocale();
  },
  set formattingLocale(locale: string | null) {
    currentFormattingLocale.set(locale);
  },

  FormatNumber,
  ParseNumber,
  FormatCurrency,
  FormatBoolean,
  FormatDate,
  FormatTime,
  FormatDateTime,
  FormatDayMonth,
  FormatMonthYear,
  ParseDate,
};
