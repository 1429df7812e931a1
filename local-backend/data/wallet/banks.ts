/*
 * Looks up the sample banks of a country and prepares them for searching. The table is keyed by
 * country code, and each lookup builds new objects with normalized aliases.
 */
import { normalizeBankSearchText } from '../../../src/domain/bankSearch';

/**
 * Codes are text because leading zeros count. They are unique only within a country: 004 is listed
 * under both HK and TW.
 */
type Bank = [code: string, name: string, ...otherNames: string[]];

const BANKS: Record<string, Bank[]> = {
  JP: [
    ['0001', 'みずほ銀行', 'Mizuho Bank', '瑞穗银行'],
    ['0005', '三菱UFJ銀行', 'MUFG Bank', '三菱日联银行'],
    ['0009', '三井住友銀行', 'Sumitomo Mitsui Banking Corporation', 'SMBC'],
    ['0010', 'りそな銀行', 'Resona Bank', '里索那银行'],
    ['0036', '楽天銀行', 'Rakuten Bank', '乐天银行'],
    ['0116', '北海道銀行', 'Hokkaido Bank'],
    ['0501', '北洋銀行', 'North Pacific Bank'],
    ['9900', 'ゆうちょ銀行', 'Japan Post Bank', '日本邮政银行'],
  ],
  CN: [
    ['102', '中国工商银行', 'ICBC'],
    ['103', '中国农业银行', 'Agricultural Bank of China'],
    ['104', '中国银行', 'Bank of China'],
    ['105', '中国建设银行', '中國建設銀行', 'China Construction Bank'],
    ['308', '招商银行', 'China Merchants Bank'],
    ['403', '中国邮政储蓄银行', 'Postal Savings Bank of China'],
  ],
  HK: [
    ['003', '渣打銀行（香港）', 'Standard Chartered'],
    ['004', '滙豐銀行', 'HSBC'],
    ['012', '中國銀行（香港）', 'Bank of China (Hong Kong)'],
    ['015', '東亞銀行', '东亚银行', 'Bank of East Asia'],
    ['024', '恒生銀行', 'Hang Seng Bank'],
  ],
  MO: [
    ['BKCH', '中國銀行（澳門）', '中国银行澳门', 'Bank of China (Macau)'],
    ['BNUL', '大西洋銀行', 'Banco Nacional Ultramarino', 'BNU'],
    ['TFBL', '大豐銀行', 'Tai Fung Bank'],
  ],
  TW: [
    ['004', '臺灣銀行', 'Bank of Taiwan'],
    ['013', '國泰世華商業銀行', 'Cathay United Bank'],
    ['700', '中華郵政', 'Chunghwa Post'],
    ['808', '玉山商業銀行', 'E.SUN Bank'],
    ['822', '中國信託商業銀行', 'CTBC Bank'],
  ],
  SG: [
    ['7171', 'DBS Bank', '星展银行'],
    ['7339', 'OCBC Bank', '华侨银行', '華僑銀行'],
    ['7375', 'United Overseas Bank', 'UOB', '大华银行'],
    ['7302', 'Maybank Singapore'],
  ],
};

/**
 * A country's banks, if there is a list. The aliases contain everything that people can search for.
 */
export function banksOf(country: string) {
  // Checking for an own key keeps names that every object inherits, such as "constructor", from
  // being taken for a country.
  const banks = Object.hasOwn(BANKS, country) ? BANKS[country] : undefined;
  // The aliases cover the whole row, including code and main name. A bank without other names,
  // such as 7302, gets no `aliases` field at all.
  return (banks ?? []).map((bank) => {
    const [code, name, ...otherNames] = bank;
    return { code, name, ...(otherNames[0] && { aliases: bank.map(normalizeBankSearchText) }) };
  });
}
