/**
 * What clients ask, in the order in which it comes up, by the names of the texts: the answer to the eleventh is also that of the
 * copy panel.
 */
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
].map((name) => ({
  question: `copy_faq_${name}_q`,
  answer: name === 'multiplier' ? 'copy_multiplier_answer' : `copy_faq_${name}_a`,
}));
