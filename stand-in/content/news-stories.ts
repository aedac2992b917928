/** What the news agency has written. The first sentences of the paragraphs make up the summary. */
export interface Story {
  category: string;
  /** Before the start of the gateway. */
  hoursAgo: number;
  instruments: string[];
  sentiment?: string;
  isTop?: boolean;
  language: string;
  title: string;
  paragraphs: string[];
  /** A machine's summary for readers of Arabic. */
  arabic?: string;
}

type Row = [hoursAgo: number, instruments: string, sentiment: string, title: string, paragraphs: string[], more?: Partial<Story>];

const forex: Row[] = [
  [
    0.4,
    'EURUSD EURGBP GER40',
    'bullish',
    'Euro firms as traders pare back bets on a further rate cut',
    [
      'The euro rose against the dollar after two policymakers said that inflation in services was still too high to lower borrowing costs again this quarter. Money markets now see one cut within the year, down from two a week ago.',
      'Bond yields across the region moved up by 4 to 6 basis points. The gap to US yields, which has weighed on the currency for most of the year, is at its narrowest in months.',
      'Traders are waiting for wage figures due next week. A strong reading would make it harder for the central bank to argue that price pressure is fading.',
    ],
    {
      isTop: true,
      arabic:
        'ارتفع اليورو مقابل الدولار بعد تصريحات لاثنين من صانعي السياسة النقدية بأن تضخم الخدمات ما زال مرتفعًا.\nتراجعت الفجوة مع العوائد الأمريكية إلى أدنى مستوى في أشهر.\nتترقب الأسواق بيانات الأجور الأسبوع المقبل.',
    },
  ],
  [
    3.1,
    'USDJPY EURJPY GBPJPY',
    'bearish',
    'Yen gains for a third day as Tokyo repeats its warning on sharp moves',
    [
      'The yen strengthened after the finance ministry said it would respond to excessive moves in the currency. It was the third such warning in two weeks, and the first to mention speculators.',
      'Options show growing demand for protection against a stronger yen. One-month volatility has risen to its highest level in half a year.',
    ],
    {
      isTop: true,
      arabic:
        'ارتفع الين بعد تحذير جديد من وزارة المالية من التحركات المفرطة في العملة.\nتظهر عقود الخيارات طلبًا متزايدًا على الحماية من ارتفاع الين.',
    },
  ],
  [
    9.5,
    'GBPUSD EURGBP UK100',
    'neutral',
    'Sterling holds steady before growth figures',
    [
      'The pound was little changed against the dollar and the euro as investors waited for the monthly growth figures. Economists expect output to have grown by a tenth of a per cent.',
      'The central bank has said that it will go on cutting rates gradually. A weak number could bring the next step forward.',
    ],
  ],
  [
    20,
    'AUDUSD NZDUSD COPPER',
    'bullish',
    'Australian dollar climbs with metals on hopes for Chinese spending',
    [
      'The Australian dollar rose with copper and iron ore after Beijing promised more support for building projects. China buys about a third of what Australia sells abroad.',
      'Dealers said that the move was helped by thin trading. A close above the high of last month would be the first in a quarter.',
    ],
  ],
  [
    46,
    'USDCHF EURCHF',
    'bearish',
    'Swiss franc at its strongest in a year as investors look for safety',
    [
      'The franc reached its highest level in a year against the dollar as tensions over trade sent investors into havens. Gold and government bonds rose as well.',
      'The national bank may see little reason to step in. Inflation is low, but a strong franc also keeps imports cheap.',
    ],
  ],
  [
    75,
    'USDX EURUSD USDJPY',
    'neutral',
    'Dollar heads for a quiet end of the week after jobs report',
    [
      'The dollar moved little after a jobs report that gave something to both sides. Hiring slowed, yet wages grew faster than expected.',
      'Futures still price a pause at the next meeting of the central bank. Its chair speaks next week.',
    ],
  ],
];

const stocks: Row[] = [
  [
    1.2,
    'US500 US100 NVDA AAPL MSFT',
    'bullish',
    'Wall Street opens higher as chip makers lead a broad advance',
    [
      'US shares opened higher, led by makers of chips after one of the largest raised its sales forecast for the second time this year. Nine of the eleven sectors advanced.',
      'Companies that build data centres also rose. Analysts said that orders now reach well into next year, while the supply of power has become the main limit.',
      'Smaller companies lagged behind. They depend more on bank loans and gain less when rates stay where they are.',
    ],
    {
      isTop: true,
      arabic:
        'افتتحت الأسهم الأمريكية على ارتفاع بقيادة شركات الرقائق بعد رفع إحداها توقعات المبيعات.\nارتفعت أيضًا أسهم الشركات التي تبني مراكز البيانات.\nتأخرت الشركات الصغيرة عن الركب.',
    },
  ],
  [
    5.6,
    'GER40 EU50 FRA40',
    'neutral',
    'European shares pause near record as car makers slip',
    [
      'European shares were flat near their record as losses among car makers offset gains in banks. Trading volumes were a fifth below average.',
      'Two car makers fell after they warned of weaker demand in Asia. Banks gained with the rise in bond yields.',
    ],
  ],
  [
    14,
    'TSLA US100',
    'bearish',
    'Electric car shares fall after price cuts in Europe',
    [
      'Shares of electric car makers fell after new price cuts in Germany and France raised worries about margins. It was the fourth round of cuts this year.',
      'Analysts expect deliveries to reach a record this quarter all the same. What each car earns matters more to investors now than how many are sold.',
    ],
    {
      arabic:
        'تراجعت أسهم شركات السيارات الكهربائية بعد خفض الأسعار في أوروبا.\nيتوقع المحللون تسليمات قياسية هذا الربع رغم ذلك.',
    },
  ],
  [
    30,
    'JPN225 USDJPY',
    'bearish',
    'Tokyo shares slip as stronger yen weighs on exporters',
    [
      'Japanese shares fell for a second day as the stronger yen clouded the outlook for exporters. Makers of machines and cars were among the weakest.',
      'Companies that sell at home did better. Retailers rose after the government announced help for household energy bills.',
    ],
  ],
  [
    52,
    'AMZN US500',
    'bullish',
    'Online retailers rise after strong weekend of sales',
    [
      'Online retailers gained after card data showed that shoppers spent more than expected. Sales on the weekend were 7 per cent above those of last year.',
      'Discounts were smaller than a year ago. That should help margins, which had suffered from costly deliveries.',
    ],
  ],
  [
    98,
    'HK50',
    'neutral',
    'Hong Kong shares end little changed after volatile session',
    [
      'Hong Kong shares ended little changed after a day of wide swings. Property companies fell early and recovered after reports of new lending.',
      'Technology shares were steady. Investors wait for results of the largest of them later this month.',
    ],
  ],
];

const commodities: Row[] = [
  [
    2.2,
    'XAUUSD XAGUSD XAUEUR',
    'bullish',
    'Gold edges up as central banks keep buying',
    [
      'Gold rose as figures showed that central banks bought more of it for the seventh month in a row. Purchases were spread over more countries than in the past.',
      'Silver followed, helped by demand from makers of solar panels. Stocks in London vaults have fallen since the start of the year.',
      'Higher bond yields usually weigh on gold, which pays no interest. This year that link has been weak.',
    ],
    {
      isTop: true,
      arabic:
        'ارتفع الذهب مع استمرار مشتريات البنوك المركزية للشهر السابع على التوالي.\nلحقت به الفضة بدعم من طلب مصنّعي الألواح الشمسية.\nضعفت هذا العام الصلة المعتادة بين الذهب وعوائد السندات.',
    },
  ],
  [
    7.4,
    'USOIL UKOIL USDCAD',
    'bearish',
    'Oil slips as US stocks grow more than expected',
    [
      'Oil prices fell after a report showed that crude stocks in the United States had grown by twice as much as expected. Refineries ran slower because of maintenance.',
      'Producers meet next week to talk about supply in the first quarter. Most traders expect them to leave their limits as they are.',
    ],
    {
      isTop: true,
      arabic:
        'تراجعت أسعار النفط بعد ارتفاع مخزونات الخام الأمريكية بضعف المتوقع.\nيجتمع المنتجون الأسبوع المقبل لبحث إمدادات الربع الأول.',
    },
  ],
  [
    17,
    'NGAS',
    'bullish',
    'Natural gas jumps as forecasts turn colder',
    [
      'Natural gas rose sharply after forecasts for the coming weeks turned colder. Heating takes up about half of the demand in a cold month.',
      'Stores are well filled for the time of year. That has kept prices far below those of the last cold winter.',
    ],
  ],
  [
    41,
    'COPPER AUDUSD',
    'bullish',
    'Copper at a two-month high as mines in Chile cut output',
    [
      'Copper reached a two-month high after two mines in Chile lowered their output plans. Ore is getting poorer, and water is short.',
      'Demand from power grids keeps growing. Analysts see the market short of metal from next year.',
    ],
  ],
  [
    64,
    'WHEAT CORN SOYBEAN',
    'bearish',
    'Grain prices ease after rain reaches dry fields',
    [
      'Wheat and corn fell as rain reached fields that had been dry for weeks. Farmers in South America have planted faster than usual.',
      'Exports have been slow. A strong dollar makes American grain expensive for buyers elsewhere.',
    ],
  ],
  [
    120,
    'COCOA COFFEE SUGAR',
    'neutral',
    'Cocoa swings as traders weigh harvest against thin stocks',
    [
      'Cocoa moved in a wide range as better weather in West Africa met the lowest stocks in decades. Chocolate makers have bought little ahead.',
      'Coffee was steady. Roasters report that shoppers turn to cheaper blends.',
    ],
  ],
];

const cryptocurrencies: Row[] = [
  [
    4.3,
    'BTCUSD ETHUSD SOLUSD XRPUSD LTCUSD ADAUSD',
    'bullish',
    'Bitcoin rises with other coins as funds report new money',
    [
      'Bitcoin rose after funds that hold it reported the largest inflow in five weeks. Ether and smaller coins followed.',
      'Trading remains thin at night, which makes moves larger. Positions with borrowed money have grown, and with them the risk of sudden falls.',
    ],
    {
      arabic:
        'ارتفعت بيتكوين بعد أن سجلت الصناديق التي تحتفظ بها أكبر تدفق في خمسة أسابيع.\nيبقى التداول ضعيفًا ليلًا ما يضخّم التحركات.',
    },
  ],
  [
    36,
    'ETHUSD ETHEUR',
    'neutral',
    'Ether steady as developers agree on date for next upgrade',
    [
      'Ether was steady after developers agreed on a date for the next upgrade of its network. It should make transfers cheaper.',
      'Earlier upgrades had little effect on the price. Investors look more at interest rates.',
    ],
  ],
];

const inArabic: Row[] = [
  [
    2.8,
    'UKOIL USOIL',
    'neutral',
    'أسواق الخليج تستقر مع ترقب اجتماع المنتجين',
    [
      'استقرت معظم أسواق الأسهم في الخليج مع ترقب المستثمرين لاجتماع منتجي النفط الأسبوع المقبل. وكانت أسهم البنوك الأكثر تداولًا.',
      'قال متعاملون إن السيولة تراجعت قبل الاجتماع. ويتوقع أغلبهم أن تبقى مستويات الإنتاج كما هي.',
    ],
    { language: 'ar' },
  ],
  [
    22,
    'XAUUSD',
    'bullish',
    'الطلب على الذهب في المنطقة يرتفع مع موسم الأعراس',
    [
      'ارتفع الطلب على المشغولات الذهبية في المنطقة مع بداية موسم الأعراس. وقال تجار إن المبيعات تفوق مستويات العام الماضي.',
      'دفعت الأسعار المرتفعة بعض المشترين إلى القطع الأخف وزنًا. وما زالت السبائك الصغيرة مطلوبة للادخار.',
    ],
    { language: 'ar' },
  ],
];

const storiesOf = (category: string, rows: Row[]): Story[] =>
  rows.map(([hoursAgo, instruments, sentiment, title, paragraphs, more]) => ({
    category,
    hoursAgo,
    instruments: instruments.split(' '),
    sentiment,
    language: 'en',
    title,
    paragraphs,
    ...more,
  }));

export const STORIES: Story[] = Object.entries({ forex, stocks, commodities, cryptocurrencies, markets: inArabic }).flatMap(
  ([category, rows]) => storiesOf(category, rows),
);
