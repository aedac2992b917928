/** The texts of the assistant and of the news screens in it, by the keys of this application's translation files. */
const TEXT_KEYS = {
  whatCanIHelpWith: 'wvai_whatCanIHelpWith',
  askAQuestionHere: 'wvai_askAQuestionHere',
  youHaveReachedYour: 'wvai_youHaveReachedYour',
  dailyQuestionLimitReached: 'wvai_dailyQuestionLimitReached',
  verifyYourAccount: 'wvai_verifyYourAccount',
  aiSomethingWentWrong: 'wvai_somethingWentWrong',
  dailyQuestions: 'wvai_dailyQuestions',
  dailyLimit: 'wvai_dailyLimit',
  youCanAsk: 'wvai_youCanAsk',
  goodResponse: 'wvai_good_response',
  badResponse: 'wvai_bad_response',
  regenerate: 'wvai_regenerate',
  failedToLoad: 'wvai_failedToLoad',
  failedToLoadMessages: 'wvai_failedToLoadMessages',
  loadOlderMessages: 'wvai_loadOlderMessages',
  readMore: 'wvai_read_more',
  failedToLoadSuggested: 'wvai_failedToLoadSuggested',
  weCouldNotGenerate: 'wvai_weCouldNotGenerate',
  upvoteNetworkError: 'wvai_upvote_network_error',
  downvoteNetworkError: 'wvai_downvote_network_error',
  disclaimer: 'wvai_disclaimer',
  wvAIContent: 'wvai_wvAIContent',
  anErrorOccured: 'wvai_anErrorOccured',
  tryAgain: 'wvai_tryAgain',
  somethingWentWrong: 'market_intelligence_error_common_somethingWentWrongAlong',
  newsAISummary: 'market_intelligence_news_aiSummary',
  newsDone: 'market_intelligence_news_done',
  seeTranslation: 'market_intelligence_news_seeTraslation',
  readFullArticle: 'market_intelligence_news_readFullArticle',
  readFullArticleInEnglish: 'market_intelligence_news_readFullArticleInEnglish',
} as const;

/** A text that the file of a language lacks is empty. */
export type AiTexts = Readonly<Record<keyof typeof TEXT_KEYS, string>>;

export const toAiTexts = (file: Readonly<Record<string, string>>): AiTexts =>
  Object.fromEntries(Object.entries(TEXT_KEYS).map(([name, key]) => [name, file[key] ?? ''])) as AiTexts;
