/*
 * Decides whether an account can be saved, and if not, which messages explain why.
 * `accountProblems` joins the general checks with those of the chosen country or FPS type. The
 * functions are pure, so the form and the validation card get the same answer from the same
 * values.
 */
import {
  IBAN_LENGTHS,
  isValidCountryIban,
  isValidRoutingNumber,
  swiftOf,
  withoutSpaces,
} from '@/domain/bankNumbers';
import { EMAIL_ADDRESS } from '@/domain/plainText';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';

import { type AccountValues, type FpsType, isCrossBorder, usesFps } from './accountValues';
import type { PayoutTemplate } from './bankCountries';

/**
 * Surrounding spaces do not count: ` K ` has length 1 and fails a minimum of 2.
 */
const has = (text: string, length = 1) => text.trim().length >= length;

const isSwift = (text: string) => [8, 11].includes(swiftOf(text).length);

/**
 * Applied to trimmed text. An FPS ID has 7 or 9 digits, so one of 8 digits is refused.
 */
const FPS_CHECKS: Record<FpsType, { pattern: RegExp; message: MessageKey }> = {
  fps_id: { pattern: /^(?:\d{7}|\d{9})$/, message: 'coachWallet.validationFpsId' },
  mobile: { pattern: /^\+?[0-9 -]{8,20}$/, message: 'coachWallet.validationFpsMobile' },
  email: { pattern: EMAIL_ADDRESS, message: 'coachWallet.validationFpsEmail' },
};

/**
 * Countries with an IBAN are checked by that alone. Elsewhere 5 to 128 letters, digits or hyphens
 * will do, and the US also needs a valid routing number.
 */
function isInternationalAccount({ country, routingNumber }: AccountValues, number: string) {
  if (IBAN_LENGTHS.has(country.code)) return isValidCountryIban(number, country.code);
  const isRouted = country.code !== 'US' || isValidRoutingNumber(routingNumber);
  return isRouted && /^[A-Za-z0-9-]{5,128}$/.test(number);
}

const BANK_CHECKS: Record<PayoutTemplate, (values: AccountValues, number: string) => boolean> = {
  JP: ({ bankName, branch, holderKana }, number) =>
    has(bankName, 2) && has(branch) && has(holderKana) && /^\d{6,14}$/.test(number),
  CN: ({ bankName, branch }, number) =>
    has(bankName, 2) && has(branch) && number.length >= 10 && number.length <= 22,
  // Either the code or the name identifies the bank, so a bank typed without a code passes.
  HK: ({ bankCode, bankName }, number) => has(bankCode || bankName) && has(number),
  MO: ({ bankName }, number) => has(bankName, 2) && has(number),
  TW: ({ bankCode, bankName, branch }, number) =>
    has(bankCode || bankName) && has(branch) && has(number),
  // Characters 5 and 6 of a SWIFT code name the country. `DBSSHKHH` yields `HK` and is therefore
  // refused for an account in `SG`.
  INTL: (values, number) =>
    has(values.bankName, 2) &&
    isSwift(values.swift) &&
    swiftOf(values.swift).slice(4, 6) === values.country.code &&
    isInternationalAccount(values, number),
};

function detailsProblem(values: AccountValues): MessageKey | false {
  // FPS replaces the bank checks altogether, so neither bank nor account number is required for
  // it.
  if (usesFps(values)) {
    const { pattern, message } = FPS_CHECKS[values.fpsType];
    return !pattern.test(values.fpsId.trim()) && message;
  }
  const isComplete = BANK_CHECKS[values.country.template];
  return (
    !isComplete(values, withoutSpaces(values.accountNumber)) &&
    'coachWallet.validationAccountDetails'
  );
}

const hasCrossBorderDetails = ({ latinName, address, city, swift, bankAddress }: AccountValues) =>
  has(latinName, 2) && has(address, 5) && has(city) && isSwift(swift) && has(bankAddress, 5);

/** Returns the problems that prevent saving, in display order. */
export function accountProblems(values: AccountValues, legalName: string): MessageKey[] {
  // Every check runs, rather than stopping at the first failure, so that the user sees all
  // problems at once. A check that passes leaves `false`, which is filtered out below.
  const problems: (MessageKey | false)[] = [
    !legalName && 'coachWallet.validationLegalName',
    !has(values.holderName, 2) && 'coachWallet.validationAccountHolder',
    !/^\+?[0-9 ()-]{7,32}$/.test(values.phone.trim()) && 'coachWallet.validationPhone',
    detailsProblem(values),
    isCrossBorder(values) && !hasCrossBorderDetails(values) && 'coachWallet.validationCrossBorder',
    !values.attested && 'coachWallet.validationOwnership',
  ];
  return problems.filter((problem) => problem !== false);
}
