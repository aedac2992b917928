/** What clients ask, in the order in which it comes up: `copy_faq_<name>_q` is the question, `copy_faq_<name>_a` the answer. */
export const QUESTIONS = [
  'how',
  'begin',
  'choose',
  'cost',
  'lose',
  'protect',
  'pause',
  'stop',
  'open_trades',
  'password',
  'multiplier',
  'lead',
] as const;
