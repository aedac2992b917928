import type { ValidationErrors, ValidatorFn } from '@angular/forms';

export const FILE_SIZE_ERROR_KEY = 'fileSize';
export const FILE_TYPE_ERROR_KEY = 'fileType';
export const FILE_NUMBER_ERROR_KEY = 'fileNumber';

type Files = readonly File[];

const checkFiles =
  (find: (files: Files) => ValidationErrors | null): ValidatorFn =>
  ({ value }) =>
    value ? find(value as Files) : null;

/** Fails with the first file that `describe` has something to say of. */
const checkEach = (key: string, describe: (file: File) => object | null): ValidatorFn =>
  checkFiles((files) => {
    for (const file of files) {
      const fault = describe(file);
      if (fault) return { [key]: { ...fault, file, name: file.name } };
    }
    return null;
  });

/** @param max In bytes. */
export const validateFileSize = (max: number): ValidatorFn =>
  checkEach(FILE_SIZE_ERROR_KEY, ({ size }) => (size > max ? { max, actual: size } : null));

/** Refuses empty files, such as a broken download or a picture that is still in the cloud. */
export const validateFileContent: ValidatorFn = checkEach('fileEmpty', ({ size }) => (size ? null : {}));

/** @param allowed Extensions in lower case, each with its dot. */
export const validateFileType = (allowed: readonly string[]): ValidatorFn =>
  checkEach(FILE_TYPE_ERROR_KEY, ({ name }) => {
    const actual = `.${name.slice(name.lastIndexOf('.') + 1).toLowerCase()}`;
    return allowed.includes(actual) ? null : { allowed, actual };
  });

export const validateFileNumber = (max: number): ValidatorFn =>
  checkFiles(({ length }) => (length > max ? { [FILE_NUMBER_ERROR_KEY]: { max, actual: length } } : null));

/** @param max In characters, the extension included. */
export const validateFileNameLength = (max: number): ValidatorFn =>
  checkEach('fileNameLength', ({ name }) => (name.length > max ? { max, actual: name.length } : null));
