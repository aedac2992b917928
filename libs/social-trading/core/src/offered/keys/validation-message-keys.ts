import { keys } from '../../keys/keys';

export const ValidationMessageKeys = keys(
  'validationMessages',
  `
    minError maxError emailError dateError requiredError phoneError notEqualError maxLengthError minLengthError urlError
    passwordsNotMatching onlyNumberMessage invalidInputField password hasSmallEngLetter hasOneUpperLetter
    hasSpecialSymbol hasNumber hasLength hasOnlyEngCharacters allowedFormats imageMinDimensions imageMaxSize
    takeProfitInvalid stopLossInvalid
  `,
  {
    alphaNumericOnly: 'validationMessages.alphaNumericOnly:',
    passwordValidation: 'validationMessage.passwordValidation',
  },
);
