import type { FastifyRequest } from 'fastify';

/** The page's language, as the application names it. */
export const isArabic = ({ headers }: Pick<FastifyRequest, 'headers'>): boolean =>
  headers['accept-language']?.startsWith('ar') ?? false;

/** The gateway's texts in Arabic, by their English ones. "#" stands for numbers, codes, and anything bold or in brackets. */
const texts: Record<string, string> = {
  // Forms
  Next: 'التالي',
  Continue: 'متابعة',
  Save: 'حفظ',
  Submit: 'إرسال',
  Sign: 'توقيع',
  Yes: 'نعم',
  No: 'لا',
  'Choose an answer': 'اختر إجابة',
  'Choose a country': 'اختر بلدًا',
  'Choose one from the list': 'اختر من القائمة',
  'Enter a number': 'أدخل رقمًا',
  'Enter the number': 'أدخل الرقم',
  'Enter an amount': 'أدخل مبلغًا',
  'Enter a name': 'أدخل اسمًا',
  'Enter the date': 'أدخل التاريخ',
  'An answer is missing': 'هناك إجابة ناقصة',
  'Digits only': 'أرقام فقط',
  'Letters and digits only': 'أحرف لاتينية وأرقام فقط',
  'At least #': '# على الأقل',
  'Up to #': '# كحد أقصى',
  'At least # characters': '# أحرف على الأقل',
  'At most # characters': '# حرفًا كحد أقصى',
  'Without < and >': 'من دون < و >',
  'This date does not exist': 'هذا التاريخ غير موجود',
  'Please agree to continue': 'يرجى الموافقة للمتابعة',

  // Registration and profile
  'Open an account': 'افتح حسابًا',
  'First name': 'الاسم الأول',
  'Enter your first name': 'أدخل اسمك الأول',
  'Last name': 'اسم العائلة',
  'Enter your last name': 'أدخل اسم العائلة',
  'Country of residence': 'بلد الإقامة',
  'E-mail': 'البريد الإلكتروني',
  'Enter your e-mail address': 'أدخل بريدك الإلكتروني',
  'Enter a valid e-mail address': 'أدخل بريدًا إلكترونيًا صحيحًا',
  Phone: 'الهاتف',
  'Enter your phone number': 'أدخل رقم هاتفك',
  'This phone number is not in service': 'هذا الرقم خارج الخدمة',
  Password: 'كلمة المرور',
  'Choose a password': 'اختر كلمة مرور',
  '# to # characters': 'من # إلى # حرفًا',
  'A lower-case letter': 'حرف لاتيني صغير',
  'A capital letter': 'حرف لاتيني كبير',
  'A digit': 'رقم',
  'Send me news and offers': 'أرسلوا لي الأخبار والعروض',
  'I have read the <a href="/terms" target="_blank">terms</a> and the risk warning':
    'قرأت <a href="/terms" target="_blank">الشروط</a> والتحذير من المخاطر',
  'There is already an account with this address. Log in instead.': 'يوجد حساب بهذا العنوان بالفعل. سجّل الدخول.',
  'About you': 'معلومات عنك',
  'Date of birth': 'تاريخ الميلاد',
  'Enter your date of birth': 'أدخل تاريخ ميلادك',
  'You have to be at least #': 'يجب ألا يقل عمرك عن # عامًا',
  'Country of birth': 'بلد الميلاد',
  Citizenship: 'الجنسية',
  'Complete profile': 'أكمل الملف الشخصي',
  'Where you live': 'عنوانك',
  Street: 'الشارع',
  'Enter a street': 'أدخل الشارع',
  'House number': 'رقم المنزل',
  'Postal code': 'الرمز البريدي',
  'Enter a code': 'أدخل الرمز',
  City: 'المدينة',
  'Enter a city': 'أدخل المدينة',
  "We can't find this city": 'لم نعثر على هذه المدينة',

  // Accounts
  'Change leverage': 'تغيير الرافعة المالية',
  'Higher leverage needs less margin, and <clickable margin_info>loses money faster</clickable>.':
    'تحتاج الرافعة الأعلى إلى هامش أقل، لكنها <clickable margin_info>تخسر المال أسرع</clickable>.',
  Leverage: 'الرافعة المالية',
  'At # a price move of # % doubles or loses your margin.': 'عند # يضاعف تحرك السعر بنسبة #٪ هامشك أو يخسره.',
  'Choose a leverage': 'اختر رافعة مالية',
  'Close your positions first: they would need more margin': 'أغلق مراكزك أولًا: فهي ستحتاج إلى هامش أكبر',
  'Set balance': 'تحديد الرصيد',
  'New balance in #': 'الرصيد الجديد بعملة #',
  Rename: 'إعادة التسمية',
  'Account name': 'اسم الحساب',
  'You already have an account with this name': 'لديك حساب بهذا الاسم بالفعل',
  'Save password': 'حفظ كلمة المرور',
  'Your log-in password': 'كلمة مرور تسجيل الدخول',
  'Enter the password you log in with': 'أدخل كلمة المرور التي تسجّل الدخول بها',
  'New trading password': 'كلمة مرور التداول الجديدة',
  'New read-only password': 'كلمة مرور العرض فقط الجديدة',
  'Repeat the new password': 'أعد إدخال كلمة المرور الجديدة',
  "The passwords don't match": 'كلمتا المرور غير متطابقتين',
  'Choose a different password from the one you log in with': 'اختر كلمة مرور تختلف عن كلمة مرور تسجيل الدخول',
  'This is not your log-in password': 'هذه ليست كلمة مرور تسجيل الدخول',
  'Change password': 'تغيير كلمة المرور',
  'Current password': 'كلمة المرور الحالية',
  'Enter your current password': 'أدخل كلمة المرور الحالية',
  'New password': 'كلمة المرور الجديدة',
  'Close account': 'إغلاق الحساب',
  'Account # will be closed for good. You can still download its history.': 'سيُغلق الحساب # نهائيًا. سيظل بإمكانك تنزيل سجله.',
  Platform: 'المنصة',
  'Choose a platform': 'اختر منصة',
  'Account type': 'نوع الحساب',
  'Choose a type': 'اختر نوعًا',
  '<h4>For most traders</h4><ul><li>No commission</li><li>Spreads from # pips</li></ul>':
    '<h4>لمعظم المتداولين</h4><ul><li>من دون عمولة</li><li>فروق أسعار تبدأ من # نقطة</li></ul>',
  '<h4>For starting small</h4><ul><li># lot is # units</li></ul>':
    '<h4>للبدء بمبالغ صغيرة</h4><ul><li>اللوت # يساوي # وحدة</li></ul>',
  '<h4>For active traders</h4><ul><li>Spreads from #</li><li>Commission for each lot</li></ul>':
    '<h4>للمتداولين النشطين</h4><ul><li>فروق أسعار تبدأ من #</li><li>عمولة على كل لوت</li></ul>',
  '<h4>For owning shares</h4><ul><li>Dividends</li><li>No leverage</li></ul>':
    '<h4>لامتلاك الأسهم</h4><ul><li>توزيعات أرباح</li><li>من دون رافعة مالية</li></ul>',
  'Open account': 'افتح الحساب',
  'Open demo account': 'افتح حسابًا تجريبيًا',
  'Your account': 'حسابك',
  Currency: 'العملة',
  'Choose a currency': 'اختر عملة',
  'US dollar': 'دولار أمريكي',
  'Pound sterling': 'جنيه إسترليني',
  Yen: 'ين',
  'Practice money': 'الرصيد التجريبي',
  'Name (optional)': 'الاسم (اختياري)',
  'I have read the <a href="/terms" target="_blank">terms of business</a>':
    'قرأت <a href="/terms" target="_blank">شروط التعامل</a>',

  // What regulators want to know
  'Work and income': 'العمل والدخل',
  'What do you do for a living?': 'ما عملك؟',
  'I am employed': 'أنا موظف',
  'I run my own business': 'أدير عملي الخاص',
  'I am retired': 'أنا متقاعد',
  "I'm not working at the moment": 'لا أعمل حاليًا',
  'In which industry?': 'في أي قطاع؟',
  'Enter an industry': 'أدخل القطاع',
  'How much do you earn a year?': 'كم تكسب في السنة؟',
  'Up to €#': 'حتى €#',
  '€# to €#': 'من €# إلى €#',
  'More than €#': 'أكثر من €#',
  Experience: 'الخبرة',
  'Have you traded with leverage before?': 'هل سبق لك التداول بالرافعة المالية؟',
  'For how many years?': 'منذ كم سنة؟',
  'Enter # or less': 'أدخل # أو أقل',
  'Could you lose your whole deposit in a day?': 'هل يمكن أن تخسر كامل إيداعك في يوم واحد؟',
  'You could. Please read our risk warning again.': 'نعم، يمكن ذلك. يرجى قراءة التحذير من المخاطر مرة أخرى.',
  'Send answers': 'إرسال الإجابات',
  'Your answers': 'إجاباتك',
  'We have to tell the tax authorities where our clients pay tax.': 'علينا إبلاغ السلطات الضريبية بمكان دفع عملائنا للضرائب.',
  'Where do you pay tax?': 'أين تدفع الضرائب؟',
  'Do you have a tax number there?': 'هل لديك رقم ضريبي هناك؟',
  'Tax number': 'الرقم الضريبي',
  'The tax office does not know this number': 'هذا الرقم غير معروف لدى مصلحة الضرائب',
  'Why not?': 'لماذا؟',
  'Give a reason': 'اذكر السبب',
  Nationality: 'الجنسية',
  'Identity card or passport number': 'رقم بطاقة الهوية أو جواز السفر',
  'Without it, # % of dividends from US shares go to the US tax office.':
    'من دونه تذهب #٪ من توزيعات الأسهم الأمريكية إلى مصلحة الضرائب الأمريكية.',
  'Full name': 'الاسم الكامل',
  'Enter your name': 'أدخل اسمك',
  'I own the income that this form covers.': 'أنا مالك الدخل الذي يشمله هذا النموذج.',
  'I am not a US person.': 'لست شخصًا أمريكيًا.',
  'Everything I have entered is true.': 'كل ما أدخلته صحيح.',
  'I certify this under penalty of perjury': 'أقر بذلك تحت طائلة عقوبة الشهادة الزور',
  'Please certify this to continue': 'يرجى الإقرار بذلك للمتابعة',
  'Request a swap-free account': 'طلب حساب من دون فوائد تبييت',
  'Swap-free accounts are for clients whose faith does not allow interest.':
    'الحسابات الخالية من فوائد التبييت مخصصة للعملاء الذين لا يسمح دينهم بالفائدة.',
  'I am requesting this for religious reasons': 'أطلب ذلك لأسباب دينية',

  // Countries
  'United Arab Emirates': 'الإمارات العربية المتحدة',
  Austria: 'النمسا',
  Australia: 'أستراليا',
  Brazil: 'البرازيل',
  Cyprus: 'قبرص',
  Germany: 'ألمانيا',
  Egypt: 'مصر',
  Spain: 'إسبانيا',
  France: 'فرنسا',
  'United Kingdom': 'المملكة المتحدة',
  Greece: 'اليونان',
  India: 'الهند',
  Italy: 'إيطاليا',
  Japan: 'اليابان',
  Mauritius: 'موريشيوس',
  Malaysia: 'ماليزيا',
  Netherlands: 'هولندا',
  Poland: 'بولندا',
  Slovenia: 'سلوفينيا',
  Thailand: 'تايلاند',
  Vietnam: 'فيتنام',
  'South Africa': 'جنوب أفريقيا',
  'United States': 'الولايات المتحدة',
  Switzerland: 'سويسرا',

  // Instruments
  Euro: 'يورو',
  'British Pound': 'الجنيه الإسترليني',
  'Australian Dollar': 'الدولار الأسترالي',
  'New Zealand Dollar': 'الدولار النيوزيلندي',
  'US Dollar': 'الدولار الأمريكي',
  'Canadian Dollar': 'الدولار الكندي',
  'Swiss Franc': 'الفرنك السويسري',
  'Japanese Yen': 'الين الياباني',
  'Singapore Dollar': 'الدولار السنغافوري',
  'Hong Kong Dollar': 'دولار هونغ كونغ',
  'Danish Krone': 'الكرونة الدنماركية',
  'Swedish Krona': 'الكرونة السويدية',
  'Norwegian Krone': 'الكرونة النرويجية',
  'Polish Zloty': 'الزلوتي البولندي',
  'Czech Koruna': 'الكرونة التشيكية',
  'Hungarian Forint': 'الفورنت المجري',
  'South African Rand': 'الراند الجنوب أفريقي',
  'Mexican Peso': 'البيزو المكسيكي',
  'Turkish Lira': 'الليرة التركية',
  'Chinese Yuan': 'اليوان الصيني',
  'Thai Baht': 'البات التايلاندي',
  'Israeli Shekel': 'الشيكل الإسرائيلي',
  Gold: 'الذهب',
  Silver: 'الفضة',
  Platinum: 'البلاتين',
  Palladium: 'البلاديوم',
  'West Texas crude oil': 'نفط غرب تكساس الخام',
  'Brent crude oil': 'نفط برنت الخام',
  'Natural gas': 'الغاز الطبيعي',
  'London gas oil': 'زيت الغاز، لندن',
  'US cocoa': 'الكاكاو الأمريكي',
  'US coffee': 'البن الأمريكي',
  'High-grade copper': 'النحاس عالي الجودة',
  'US corn': 'الذرة الأمريكية',
  'US cotton': 'القطن الأمريكي',
  'US soybeans': 'فول الصويا الأمريكي',
  'Raw sugar': 'السكر الخام',
  'US wheat': 'القمح الأمريكي',
  'US large companies': 'الشركات الأمريكية الكبرى',
  'US technology': 'التكنولوجيا الأمريكية',
  'US industry': 'الصناعة الأمريكية',
  'US small companies': 'الشركات الأمريكية الصغيرة',
  'Germany #': 'ألمانيا #',
  'Europe #': 'أوروبا #',
  'France #': 'فرنسا #',
  'Spain #': 'إسبانيا #',
  'Italy #': 'إيطاليا #',
  'Netherlands #': 'هولندا #',
  'United Kingdom #': 'المملكة المتحدة #',
  'Switzerland #': 'سويسرا #',
  'Japan #': 'اليابان #',
  'Hong Kong #': 'هونغ كونغ #',
  'Australia #': 'أستراليا #',
  'US Dollar index': 'مؤشر الدولار الأمريكي',
  Volatility: 'مؤشر التقلب',
  'Artificial intelligence': 'الذكاء الاصطناعي',
  'Clean power': 'الطاقة النظيفة',
  'Cyber security': 'الأمن السيبراني',
  'Electric cars': 'السيارات الكهربائية',
  'Video games': 'ألعاب الفيديو',
  'Luxury goods': 'السلع الفاخرة',
  'Space travel': 'السفر إلى الفضاء',
  Bitcoin: 'بيتكوين',
  Ethereum: 'إيثريوم',

  // The assistant
  'How is # doing today?': 'كيف أداء # اليوم؟',
  'What is a pip?': 'ما هي النقطة (pip)؟',
  'How much margin does # need?': 'كم الهامش الذي يحتاجه #؟',
  'How is my account doing?': 'كيف حال حسابي؟',
  "# # sells at # and buys at #. That is # % less than at yesterday's close.":
    '# #: سعر البيع # وسعر الشراء #، أي أقل بنسبة #٪ من إغلاق أمس.',
  "# # sells at # and buys at #. That is # % more than at yesterday's close.":
    '# #: سعر البيع # وسعر الشراء #، أي أعلى بنسبة #٪ من إغلاق أمس.',
  '| Low and high of the day | # to # |': '| أدنى وأعلى سعر اليوم | # إلى # |',
  '| Spread | # |': '| فرق السعر | # |',
  '| Margin for one lot | # # |': '| الهامش للوت واحد | # # |',
  'The market is open.': 'السوق مفتوح.',
  'The market is closed right now.': 'السوق مغلق الآن.',
  'Trading account # has equity of #, with # open positions.': 'حقوق الملكية في حساب التداول # هي #، وعدد المراكز المفتوحة #.',
  'Trading account # has equity of #, with # open position.': 'حقوق الملكية في حساب التداول # هي #، وفيه مركز مفتوح واحد.',
  'Trading account # has equity of #, with no open positions.': 'حقوق الملكية في حساب التداول # هي #، ولا توجد مراكز مفتوحة.',
  '- Balance: # #': '- الرصيد: # #',
  '- Margin: # #': '- الهامش: # #',
  'A # is the usual unit in which a currency pair moves: the fourth decimal, or the second one for pairs with the yen.':
    '**النقطة** هي الوحدة المعتادة لحركة زوج العملات: الرقم العشري الرابع، أو الثاني في الأزواج مع الين.',
  'If # goes from ## to ##, it has moved by one pip. On one lot that is # US dollars.':
    'إذا انتقل # من ## إلى ##، فقد تحرك نقطة واحدة. ويساوي ذلك # دولارات على لوت واحد.',
};
const FIGURE = /\*\*[^*]+\*\*|\([^)]+\)|\d[\d,.:]*(?<![.,:])|\b[A-Z]{3,}\w*\b/g;

function say(text: string): string {
  if (Object.hasOwn(texts, text)) return texts[text];
  const figures = (text.match(FIGURE) ?? []).values();
  const pattern = text.replace(FIGURE, '#');
  if (Object.hasOwn(texts, pattern)) return texts[pattern].replaceAll('#', () => translatePart(figures.next().value ?? ''));
  return text;
}
const translatePart = (figure: string) => figure.replace(/^\((.+)\)$/, (_, inner: string) => `(${inArabic(inner)})`);

/** An answer with every text that has an Arabic form in it; all else stays as it is. */
export function inArabic<Value>(value: Value): Value;
export function inArabic(value: unknown): unknown {
  if (typeof value === 'string') {
    if (value.includes('function ')) return value.replace(/"(?:[^"\\]|\\.)+"/g, (text) => JSON.stringify(say(JSON.parse(text))));
    const separator = value.includes('\n') ? '\n' : ' / ';
    return value.split(separator).map(say).join(separator);
  }
  if (Array.isArray(value)) return value.map((each) => inArabic(each));
  if (!value || typeof value !== 'object' || Object.getPrototypeOf(value) !== Object.prototype) return value;
  return Object.fromEntries(Object.entries(value).map(([name, each]) => [name, inArabic(each)]));
}

const english = new Map(Object.entries(texts).map(([text, arabic]) => [arabic, text]));

/** An Arabic question, as the assistant understands it. */
export function inEnglish(question: string): string {
  const figures = (question.match(FIGURE) ?? []).values();
  const text = english.get(question) ?? english.get(question.replace(FIGURE, '#'));
  return text?.replaceAll('#', () => figures.next().value ?? '') ?? question;
}
