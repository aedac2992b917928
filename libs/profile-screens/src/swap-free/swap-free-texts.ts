import { Brand } from '@wv/domains/shared/config';

const SWAP_FREE = {
  name: 'islamic_acc_swapFree',
  received: 'swapfree_acc_weHaveReceived',
  requested: 'swapfree_acc_youHaveSuccessfully',
};
const ISLAMIC = {
  name: 'islamic_acc_IslamicAccount',
  received: 'islamic_acc_weHaveReceivedYourRequest',
  requested: 'islamic_acc_youHaveSuccessfullyRequestedToChange',
};

/** One brand calls accounts without swaps by another name. */
export const swapFreeTexts = (brand: string | null) => (brand === Brand.DIRO ? SWAP_FREE : ISLAMIC);
