type Form = 'short' | 'long';
type Unit = 'day' | 'hour' | 'minute' | 'second';

interface DateWords {
  /** The English whose order of day and month the language shares. */
  order: 'en-GB' | 'en-US';
  /** From January on. */
  month: Record<Form, readonly string[]>;
  /** From Sunday on. */
  weekday: Record<Form, readonly string[]>;
  units: Record<Unit, (amount: number) => string>;
  year: string;
}

const list = (words: string) => words.split(' ');
const mongolianMonths = Array.from({ length: 12 }, (_, month) => `${month + 1}-р сар`);

/** The languages that many browsers don't know, or by name only: they would write "M12 25, Fri". */
const WORDS: Record<string, DateWords | undefined> = {
  mn: {
    order: 'en-US',
    month: { short: mongolianMonths, long: mongolianMonths },
    weekday: { short: list('Ня Да Мя Лх Пү Ба Бя'), long: list('Ням Даваа Мягмар Лхагва Пүрэв Баасан Бямба') },
    units: {
      day: (amount) => `${amount} хоног`,
      hour: (amount) => `${amount} цаг`,
      minute: (amount) => `${amount} минут`,
      second: (amount) => `${amount} секунд`,
    },
    year: 'Он',
  },
  si: {
    order: 'en-US',
    month: {
      short: list('ජන පෙබ මාර්තු අප්‍රේල් මැයි ජූනි ජූලි අගෝ සැප් ඔක් නොවැ දෙසැ'),
      long: list('ජනවාරි පෙබරවාරි මාර්තු අප්‍රේල් මැයි ජූනි ජූලි අගෝස්තු සැප්තැම්බර් ඔක්තෝබර් නොවැම්බර් දෙසැම්බර්'),
    },
    weekday: {
      short: list('ඉරිදා සඳුදා අඟහ බදාදා බ්‍රහස් සිකු සෙන'),
      long: list('ඉරිදා සඳුදා අඟහරුවාදා බදාදා බ්‍රහස්පතින්දා සිකුරාදා සෙනසුරාදා'),
    },
    units: {
      day: (amount) => `දින ${amount}`,
      hour: (amount) => `පැය ${amount}`,
      minute: (amount) => `මිනිත්තු ${amount}`,
      second: (amount) => `තත්පර ${amount}`,
    },
    year: 'වර්ෂය',
  },
  uz: {
    order: 'en-GB',
    month: {
      short: list('yan fev mar apr may iyn iyl avg sen okt noy dek'),
      long: list('yanvar fevral mart aprel may iyun iyul avgust sentabr oktabr noyabr dekabr'),
    },
    weekday: {
      short: list('Yak Dush Sesh Chor Pay Jum Shan'),
      long: list('yakshanba dushanba seshanba chorshanba payshanba juma shanba'),
    },
    units: {
      day: (amount) => `${amount} kun`,
      hour: (amount) => `${amount} soat`,
      minute: (amount) => `${amount} daqiqa`,
      second: (amount) => `${amount} soniya`,
    },
    year: 'Yil',
  },
};
const ENGLISH: Partial<Record<Intl.DateTimeFormatPartTypes, readonly string[]>> = {
  month: list('Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'),
  weekday: list('Sun Mon Tue Wed Thu Fri Sat'),
};

const wordsIn = (locale: string): DateWords | undefined => WORDS[locale.split('-')[0]];

/** `Intl.DateTimeFormat`, also for languages that the browser doesn't know. */
export function createDateFormat(locale: string, options: Intl.DateTimeFormatOptions): Pick<Intl.DateTimeFormat, 'format'> {
  const words = wordsIn(locale);
  if (!words) return new Intl.DateTimeFormat(locale, options);
  // A single letter can't be told from another day's.
  const english = new Intl.DateTimeFormat(words.order, options.weekday === 'narrow' ? { ...options, weekday: 'short' } : options);
  const translate = ({ type, value }: Intl.DateTimeFormatPart): string => {
    const at = ENGLISH[type]?.indexOf(value.slice(0, 3)) ?? -1;
    if (at < 0 || (type !== 'month' && type !== 'weekday')) return value;
    return words[type][options[type] === 'long' ? 'long' : 'short'][at];
  };
  return { format: (date) => english.formatToParts(date).map(translate).join('') };
}

/** "3 hours" */
export const writeUnit = (amount: number, unit: Unit, locale: string): string =>
  wordsIn(locale)?.units[unit](amount) ??
  new Intl.NumberFormat(locale, { style: 'unit', unit, unitDisplay: 'long' }).format(amount);

/** The name of a field for a year. */
export const yearIn = (locale: string): string | undefined =>
  wordsIn(locale)?.year ?? new Intl.DisplayNames(locale, { type: 'dateTimeField' }).of('year');
