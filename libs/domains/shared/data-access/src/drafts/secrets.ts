const SECRET = /pass(word|code)|card|cvv|cvc|expir|holder|^(pan|pin|otp|code)$|(sms|mfa|verification|security)_?code/i;

/** Whether nobody should find an answer again, by the name or the type of its field. */
export const isSecret = (name: string): boolean => SECRET.test(name);
