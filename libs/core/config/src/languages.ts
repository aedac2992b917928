/** The product's own language codes; they name the translation files. Several are no ISO codes. */
export const LanguageCode = {
  En: 'en',
  Pl: 'pl',
  Vn: 'vn',
  Uz: 'uz',
  Ur: 'ur',
  Tw: 'tw',
  Tr: 'tr',
  Th: 'th',
  Si: 'si',
  Se: 'se',
  Ru: 'ru',
  Pt: 'pt',
  Ph: 'ph',
  Nl: 'nl',
  My: 'my',
  Kr: 'kr',
  Jp: 'jp',
  It: 'it',
  Id: 'id',
  Hu: 'hu',
  Hi: 'hi',
  Fr: 'fr',
  Es: 'es',
  El: 'el',
  De: 'de',
  Cz: 'cz',
  Cn: 'cn',
  Bn: 'bn',
  Ar: 'ar',
  Mn: 'mn',
} as const;
export type LanguageCode = (typeof LanguageCode)[keyof typeof LanguageCode];

/** What ISO calls each language. */
export const IsoLanguageCode = {
  en: 'en',
  pl: 'pl',
  vn: 'vi',
  uz: 'uz',
  ur: 'ur',
  tw: 'zh-hant',
  tr: 'tr',
  th: 'th',
  si: 'si',
  se: 'sv',
  ru: 'ru',
  pt: 'pt',
  ph: 'tl',
  nl: 'nl',
  my: 'ms',
  kr: 'ko',
  jp: 'ja',
  it: 'it',
  id: 'id',
  hu: 'hu',
  hi: 'hi',
  fr: 'fr',
  es: 'es',
  el: 'el',
  de: 'de',
  cz: 'cs',
  cn: 'zh-hans',
  bn: 'bn',
  ar: 'ar',
  mn: 'mn',
} as const satisfies Record<LanguageCode, string>;

export interface Language {
  code: LanguageCode;
  /** As its speakers write it. */
  title: string;
  /** The flag to show, where its name is not the language's code. */
  iconCode?: string;
  dir?: 'rtl';
  iso: string;
}

/** The supported languages, in the order of lists and pickers. */
export const LANGUAGES: readonly Language[] = [
  { code: 'en', title: 'English', iconCode: 'gb', iso: IsoLanguageCode.en },
  { code: 'my', title: 'Malay', iso: IsoLanguageCode.my },
  { code: 'cn', title: '简体中文', iso: IsoLanguageCode.cn },
  { code: 'tw', title: '繁體中文', iconCode: 'cn', iso: IsoLanguageCode.tw },
  { code: 'el', title: 'Ελληνικά', iconCode: 'gr', iso: IsoLanguageCode.el },
  { code: 'hu', title: 'Magyar', iso: IsoLanguageCode.hu },
  { code: 'ru', title: 'Русский', iso: IsoLanguageCode.ru },
  { code: 'id', title: 'Indonesia', iso: IsoLanguageCode.id },
  { code: 'fr', title: 'Français', iso: IsoLanguageCode.fr },
  { code: 'it', title: 'Italiano', iso: IsoLanguageCode.it },
  { code: 'se', title: 'Svenska', iso: IsoLanguageCode.se },
  { code: 'de', title: 'Deutsch', iso: IsoLanguageCode.de },
  { code: 'pl', title: 'Polski', iso: IsoLanguageCode.pl },
  { code: 'ar', title: 'العربية', iconCode: 'sa', dir: 'rtl', iso: IsoLanguageCode.ar },
  { code: 'es', title: 'Español', iso: IsoLanguageCode.es },
  { code: 'kr', title: '한국어', iso: IsoLanguageCode.kr },
  { code: 'pt', title: 'Português', iso: IsoLanguageCode.pt },
  { code: 'vn', title: 'Tiếng Việt', iso: IsoLanguageCode.vn },
  { code: 'th', title: 'ภาษาไทย', iso: IsoLanguageCode.th },
  { code: 'ph', title: 'Filipino', iso: IsoLanguageCode.ph },
  { code: 'nl', title: 'Dutch', iso: IsoLanguageCode.nl },
  { code: 'cz', title: 'Česky', iso: IsoLanguageCode.cz },
  { code: 'bn', title: 'বাংলা', iconCode: 'bd', iso: IsoLanguageCode.bn },
  { code: 'ur', title: 'اردو', iconCode: 'pk', dir: 'rtl', iso: IsoLanguageCode.ur },
  { code: 'tr', title: 'Türkçe', iso: IsoLanguageCode.tr },
  { code: 'hi', title: 'हिंदी', iconCode: 'in', iso: IsoLanguageCode.hi },
  { code: 'si', title: 'සිංහල', iconCode: 'lk', iso: IsoLanguageCode.si },
  { code: 'uz', title: "O'zbekcha", iso: IsoLanguageCode.uz },
  { code: 'mn', title: 'Монгол', iconCode: 'mn', iso: IsoLanguageCode.mn },
  { code: 'jp', title: '日本語', iso: IsoLanguageCode.jp },
];

export const RTL_LANGUAGES: readonly LanguageCode[] = [LanguageCode.Ar, LanguageCode.Ur];
