import type { DocumentExampleType } from './example-drawings';

/** Example pictures of each country's documents, with both sides in order: files in the folder that a deployment names. */
export const DOCUMENT_EXAMPLE_IMAGES: Readonly<Record<string, Partial<Record<DocumentExampleType, readonly string[]>>>> = {
  AE: { UtilityBill: ['utility-bill2-ae.jpg'], BankStatement: ['bank-ae.jpg'], NationalId: ['id2-ae.jpg'] },
  BD: {
    UtilityBill: ['utility-bd.jpg'],
    NationalId: ['id-bd.jpg'],
    DriverLicence: ['license-bd.jpg'],
    Passport: ['passport-bd.jpg'],
  },
  BH: {
    UtilityBill: ['utility-bill-bh.jpg'],
    BankStatement: ['bank-bh.jpg'],
    NationalId: ['id-bh.jpg'],
    DriverLicence: ['license2-bh.jpg'],
    Passport: ['passport-bh.jpg'],
  },
  BR: { NationalId: ['brazil-ID.jpg', 'brazil-ID-2.jpg'] },
  CO: {
    NationalId: ['Colombian_ID.jpg', 'Colombian_ID-back.jpg'],
    DriverLicence: ['Colombian_Driving_license.jpg', 'Colombian_Driving_license-back.jpg'],
  },
  ID: {
    HouseRegistration: ['familycard-id.jpg'],
    NationalId: ['nationalid-id.jpg'],
    DriverLicence: ['license-id.jpg'],
    Passport: ['passport-id.png'],
  },
  IR: {
    UtilityBill: ['utility_bill-ir.jpg'],
    BankStatement: ['bank_book-ir.jpg'],
    NationalId: ['id-book2-ir.jpg'],
    DriverLicence: ['driving_license-ir.jpg'],
    Passport: ['passport-ir.jpg'],
  },
  MY: {
    UtilityBill: ['astro-my.jpg'],
    NationalId: ['id-my.jpg'],
    DriverLicence: ['license-my.jpg'],
    Passport: ['passport-my.jpg'],
  },
  OM: { UtilityBill: ['phone-om.jpg'], BankStatement: ['bank-om.jpg'], NationalId: ['id-om.jpg'] },
  PH: {
    UtilityBill: ['utility-bill-ph.jpg'],
    BankStatement: ['bank-statement-ph.png'],
    NationalId: ['ph-unified-multi-purpose.jpg'],
    DriverLicence: ['drivirng-license-ph.jpg'],
    Passport: ['passport-ph.jpg'],
  },
  PK: { NationalId: ['national-id-pk.png'], DriverLicence: ['license-pk.png'], Passport: ['passport-pk.png'] },
  QA: {
    UtilityBill: ['utility-bill2-qa.jpg'],
    BankStatement: ['bank-qa.jpg'],
    NationalId: ['id-qa.jpg'],
    DriverLicence: ['license-qa.jpg'],
  },
  SA: {
    UtilityBill: ['utility-bill-sa.jpg'],
    BankStatement: ['bank-sa.jpg'],
    HouseRegistration: ['national-registration-address-sa.jpg'],
    NationalId: ['id-sa.jpg'],
    Passport: ['passport-sa.jpg'],
  },
  TH: {
    UtilityBill: ['electricity-th.jpg'],
    BankStatement: ['bank-th.jpg'],
    HouseRegistration: ['house-th.jpg'],
    NationalId: ['id-th.jpg'],
    DriverLicence: ['license-th.jpg'],
    Passport: ['passport-th.jpg'],
  },
};
