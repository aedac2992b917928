/** Which kinds of cookies the client allows. */
export interface CookieSettings {
  functional: boolean;
  analytical: boolean;
  promotional: boolean;
  preferences: boolean;
}

export const ALL_COOKIES: CookieSettings = { functional: true, analytical: true, promotional: true, preferences: true };

export const CookieModalStep = { Main: 'Main', Settings: 'Settings' } as const;
export type CookieModalStep = (typeof CookieModalStep)[keyof typeof CookieModalStep];

const key = (name: string): string => `cookies_popup_${name}`;

export const CATEGORIES = [
  { name: 'functional', label: key('functionalCookies'), description: key('theseCookiesAreEssential') },
  { name: 'analytical', label: key('analyticalCookies'), description: key('theInformationProvided') },
  { name: 'promotional', label: key('promotionalCookies'), description: key('theseCookiesAreUsed') },
  { name: 'preferences', label: key('preferencesCookies'), description: key('preferenceCookiesEnable') },
] as const;

export interface Section {
  heading: string;
  points?: readonly string[];
  paragraphs: readonly string[];
}

/** The first tab holds the switches, the others explain. */
export const TABS: readonly { title: string; sections: readonly Section[] }[] = [
  { title: key('changeSettings'), sections: [] },
  {
    title: key('whatAreCookies'),
    sections: [
      {
        heading: key('whatAreCookies'),
        paragraphs: [key('cookiesAreSmall'), key('cookiesDoNotTransfer'), key('weMayObtain')],
      },
    ],
  },
  {
    title: key('whyAreCookies'),
    sections: [
      {
        heading: key('whyAreCookies'),
        paragraphs: [key('weUseFunctional'), key('forExampleWe'), key('anotherUseOf'), key('inAdditionFunctional')],
      },
      {
        heading: key('hereIsAn'),
        points: [key('verifyingYourIdentity'), key('checkingBrowserType'), key('trackingWhichSite'), key('allowingThirdParties')],
        paragraphs: [key('thisWebsiteUses')],
      },
    ],
  },
];
