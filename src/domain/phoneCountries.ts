/*
 * Turns phone numbers as people type them into their international form, and finds countries by
 * calling code, region or name. The rows are converted to named options once, when the module
 * loads, and the lookups search those options from the top. To convert a number, the code reduces
 * it to digits, decides whether the number's own calling code or the caller's applies, and then
 * removes the domestic prefix by the rules of that code. This relies on the table: no code begins
 * another, so the first match is the only one.
 */
import { digitsOf } from './digits';

export interface PhoneCountryOption {
  /** The international calling code, such as "+81". No code is a prefix of another. */
  code: string;
  /** The ISO 3166-1 alpha-2 code in lower case, from which the flag is created. */
  flagCode: string;
  /**
   * The names of a shared row hold both countries, as in "United States / Canada", so that a
   * search for either one finds it.
   */
  labelEn: string;
  labelZhCn: string;
  labelZhTw: string;
}

/**
 * Each row has the calling code, the flag code and the names in English, Simplified Chinese and
 * Traditional Chinese. Keep the rows in numeric order, with each code and flag used once. A code
 * must not begin another one: a row "+8" would come first and take the numbers of "+81". The const
 * assertion keeps the rows as tuples, so that the mapping below can take them apart by position
 * with exact types.
 */
const ROWS = [
  ['+1', 'us', 'United States / Canada', '美国 / 加拿大', '美國 / 加拿大'],
  ['+7', 'ru', 'Russia / Kazakhstan', '俄罗斯 / 哈萨克斯坦', '俄羅斯 / 哈薩克斯坦'],
  ['+20', 'eg', 'Egypt', '埃及', '埃及'],
  ['+27', 'za', 'South Africa', '南非', '南非'],
  ['+30', 'gr', 'Greece', '希腊', '希臘'],
  ['+31', 'nl', 'Netherlands', '荷兰', '荷蘭'],
  ['+32', 'be', 'Belgium', '比利时', '比利時'],
  ['+33', 'fr', 'France', '法国', '法國'],
  ['+34', 'es', 'Spain', '西班牙', '西班牙'],
  ['+36', 'hu', 'Hungary', '匈牙利', '匈牙利'],
  ['+39', 'it', 'Italy', '意大利', '義大利'],
  ['+40', 'ro', 'Romania', '罗马尼亚', '羅馬尼亞'],
  ['+41', 'ch', 'Switzerland', '瑞士', '瑞士'],
  ['+43', 'at', 'Austria', '奥地利', '奧地利'],
  ['+44', 'gb', 'United Kingdom', '英国', '英國'],
  ['+45', 'dk', 'Denmark', '丹麦', '丹麥'],
  ['+46', 'se', 'Sweden', '瑞典', '瑞典'],
  ['+47', 'no', 'Norway', '挪威', '挪威'],
  ['+48', 'pl', 'Poland', '波兰', '波蘭'],
  ['+49', 'de', 'Germany', '德国', '德國'],
  ['+51', 'pe', 'Peru', '秘鲁', '秘魯'],
  ['+52', 'mx', 'Mexico', '墨西哥', '墨西哥'],
  ['+54', 'ar', 'Argentina', '阿根廷', '阿根廷'],
  ['+55', 'br', 'Brazil', '巴西', '巴西'],
  ['+56', 'cl', 'Chile', '智利', '智利'],
  ['+57', 'co', 'Colombia', '哥伦比亚', '哥倫比亞'],
  ['+60', 'my', 'Malaysia', '马来西亚', '馬來西亞'],
  ['+61', 'au', 'Australia', '澳大利亚', '澳洲'],
  ['+62', 'id', 'Indonesia', '印度尼西亚', '印尼'],
  ['+63', 'ph', 'Philippines', '菲律宾', '菲律賓'],
  ['+64', 'nz', 'New Zealand', '新西兰', '紐西蘭'],
  ['+65', 'sg', 'Singapore', '新加坡', '新加坡'],
  ['+66', 'th', 'Thailand', '泰国', '泰國'],
  ['+81', 'jp', 'Japan', '日本', '日本'],
  ['+82', 'kr', 'South Korea', '韩国', '韓國'],
  ['+84', 'vn', 'Vietnam', '越南', '越南'],
  ['+86', 'cn', 'China', '中国', '中國'],
  ['+90', 'tr', 'Türkiye', '土耳其', '土耳其'],
  ['+91', 'in', 'India', '印度', '印度'],
  ['+92', 'pk', 'Pakistan', '巴基斯坦', '巴基斯坦'],
  ['+94', 'lk', 'Sri Lanka', '斯里兰卡', '斯里蘭卡'],
  ['+95', 'mm', 'Myanmar', '缅甸', '緬甸'],
  ['+98', 'ir', 'Iran', '伊朗', '伊朗'],
  ['+212', 'ma', 'Morocco', '摩洛哥', '摩洛哥'],
  ['+213', 'dz', 'Algeria', '阿尔及利亚', '阿爾及利亞'],
  ['+216', 'tn', 'Tunisia', '突尼斯', '突尼西亞'],
  ['+230', 'mu', 'Mauritius', '毛里求斯', '模里西斯'],
  ['+233', 'gh', 'Ghana', '加纳', '迦納'],
  ['+234', 'ng', 'Nigeria', '尼日利亚', '奈及利亞'],
  ['+248', 'sc', 'Seychelles', '塞舌尔', '塞席爾'],
  ['+250', 'rw', 'Rwanda', '卢旺达', '盧安達'],
  ['+251', 'et', 'Ethiopia', '埃塞俄比亚', '衣索比亞'],
  ['+254', 'ke', 'Kenya', '肯尼亚', '肯亞'],
  ['+255', 'tz', 'Tanzania', '坦桑尼亚', '坦尚尼亞'],
  ['+261', 'mg', 'Madagascar', '马达加斯加', '馬達加斯加'],
  ['+263', 'zw', 'Zimbabwe', '津巴布韦', '辛巴威'],
  ['+264', 'na', 'Namibia', '纳米比亚', '納米比亞'],
  ['+267', 'bw', 'Botswana', '博茨瓦纳', '波札那'],
  ['+297', 'aw', 'Aruba', '阿鲁巴', '阿魯巴'],
  ['+298', 'fo', 'Faroe Islands', '法罗群岛', '法羅群島'],
  ['+299', 'gl', 'Greenland', '格陵兰', '格陵蘭'],
  ['+350', 'gi', 'Gibraltar', '直布罗陀', '直布羅陀'],
  ['+351', 'pt', 'Portugal', '葡萄牙', '葡萄牙'],
  ['+352', 'lu', 'Luxembourg', '卢森堡', '盧森堡'],
  ['+353', 'ie', 'Ireland', '爱尔兰', '愛爾蘭'],
  ['+354', 'is', 'Iceland', '冰岛', '冰島'],
  ['+355', 'al', 'Albania', '阿尔巴尼亚', '阿爾巴尼亞'],
  ['+356', 'mt', 'Malta', '马耳他', '馬爾他'],
  ['+357', 'cy', 'Cyprus', '塞浦路斯', '賽普勒斯'],
  ['+358', 'fi', 'Finland', '芬兰', '芬蘭'],
  ['+359', 'bg', 'Bulgaria', '保加利亚', '保加利亞'],
  ['+370', 'lt', 'Lithuania', '立陶宛', '立陶宛'],
  ['+371', 'lv', 'Latvia', '拉脱维亚', '拉脫維亞'],
  ['+372', 'ee', 'Estonia', '爱沙尼亚', '愛沙尼亞'],
  ['+373', 'md', 'Moldova', '摩尔多瓦', '摩爾多瓦'],
  ['+374', 'am', 'Armenia', '亚美尼亚', '亞美尼亞'],
  ['+375', 'by', 'Belarus', '白俄罗斯', '白俄羅斯'],
  ['+376', 'ad', 'Andorra', '安道尔', '安道爾'],
  ['+377', 'mc', 'Monaco', '摩纳哥', '摩納哥'],
  ['+378', 'sm', 'San Marino', '圣马力诺', '聖馬利諾'],
  ['+380', 'ua', 'Ukraine', '乌克兰', '烏克蘭'],
  ['+381', 'rs', 'Serbia', '塞尔维亚', '塞爾維亞'],
  ['+382', 'me', 'Montenegro', '黑山', '蒙特內哥羅'],
  ['+383', 'xk', 'Kosovo', '科索沃', '科索沃'],
  ['+385', 'hr', 'Croatia', '克罗地亚', '克羅埃西亞'],
  ['+386', 'si', 'Slovenia', '斯洛文尼亚', '斯洛維尼亞'],
  ['+387', 'ba', 'Bosnia and Herzegovina', '波黑', '波士尼亞與赫塞哥維納'],
  ['+389', 'mk', 'North Macedonia', '北马其顿', '北馬其頓'],
  ['+420', 'cz', 'Czechia', '捷克', '捷克'],
  ['+421', 'sk', 'Slovakia', '斯洛伐克', '斯洛伐克'],
  ['+423', 'li', 'Liechtenstein', '列支敦士登', '列支敦斯登'],
  ['+502', 'gt', 'Guatemala', '危地马拉', '瓜地馬拉'],
  ['+506', 'cr', 'Costa Rica', '哥斯达黎加', '哥斯大黎加'],
  ['+852', 'hk', 'Hong Kong', '中国香港', '中國香港'],
  ['+853', 'mo', 'Macao', '中国澳门', '中國澳門'],
  ['+855', 'kh', 'Cambodia', '柬埔寨', '柬埔寨'],
  ['+856', 'la', 'Laos', '老挝', '寮國'],
  ['+880', 'bd', 'Bangladesh', '孟加拉国', '孟加拉'],
  ['+886', 'tw', 'Taiwan', '中国台湾', '台灣'],
  ['+960', 'mv', 'Maldives', '马尔代夫', '馬爾地夫'],
  ['+971', 'ae', 'United Arab Emirates', '阿联酋', '阿拉伯聯合大公國'],
  ['+972', 'il', 'Israel', '以色列', '以色列'],
  ['+974', 'qa', 'Qatar', '卡塔尔', '卡達'],
  ['+976', 'mn', 'Mongolia', '蒙古', '蒙古'],
  ['+977', 'np', 'Nepal', '尼泊尔', '尼泊爾'],
  ['+992', 'tj', 'Tajikistan', '塔吉克斯坦', '塔吉克'],
  ['+993', 'tm', 'Turkmenistan', '土库曼斯坦', '土庫曼'],
  ['+994', 'az', 'Azerbaijan', '阿塞拜疆', '亞塞拜然'],
  ['+995', 'ge', 'Georgia', '格鲁吉亚', '喬治亞'],
  ['+996', 'kg', 'Kyrgyzstan', '吉尔吉斯斯坦', '吉爾吉斯'],
  ['+998', 'uz', 'Uzbekistan', '乌兹别克斯坦', '烏茲別克'],
] as const;

/** The second countries of the rows that stand for two, with the flag of their row. */
const REGIONS_IN_SHARED_ROWS: Readonly<Partial<Record<string, string>>> = { ca: 'us', kz: 'ru' };

/** The countries for phone numbers, by their calling codes. Two countries may share a row. */
export const PHONE_COUNTRY_OPTIONS: readonly PhoneCountryOption[] = ROWS.map(
  ([code, flagCode, labelEn, labelZhCn, labelZhTw]) => ({
    code,
    flagCode,
    labelEn,
    labelZhCn,
    labelZhTw,
  }),
);

/**
 * Picks a name by the start of the language tag; languages other than Chinese get the English
 * name.
 */
export function phoneCountryLabel(option: PhoneCountryOption, locale: string): string {
  const tag = locale.toLowerCase();
  // These tags also start with "zh", so they have to be tested before the general case below.
  if (tag.startsWith('zh-tw') || tag.startsWith('zh-hk')) return option.labelZhTw;
  return tag.startsWith('zh') ? option.labelZhCn : option.labelEn;
}

/** Finds the calling code at the start of a phone number, which may lack its plus sign. */
export function findPhoneCountryCodePrefix(phone: unknown): string | undefined {
  // Numbers are accepted as well as text: 81900000 becomes "81900000". Null and undefined become
  // an empty text, which leads to a bare "+" that no code matches.
  const text = String(phone ?? '').trim();
  // Text without a plus sign is reduced to its digits, so " 81-90 " becomes "+8190". Text with one
  // is compared as it stands, so "+ 86" finds nothing.
  const number = text.startsWith('+') ? text : `+${digitsOf(text)}`;
  return PHONE_COUNTRY_OPTIONS.find(({ code }) => number.startsWith(code))?.code;
}

/** Finds the calling code of a region such as "CA". */
export function callingCodeOfRegion(region: string | null | undefined): string | undefined {
  // A missing region becomes an empty text, which no row has as its flag code, so the result is
  // undefined.
  const flagCode = region?.toLowerCase() ?? '';
  // "CA" becomes "ca", is listed under "us" and so gives "+1". Regions with a row of their own
  // pass through unchanged.
  const listedAs = REGIONS_IN_SHARED_ROWS[flagCode] ?? flagCode;
  return PHONE_COUNTRY_OPTIONS.find((option) => option.flagCode === listedAs)?.code;
}

/** Removes the digits that are dialled only within the country. */
function withoutTrunkPrefix(callingCode: string, digits: string): string {
  // Expects the digits after the calling code, not the whole number.
  switch (callingCode) {
    case '+1':
    case '+7':
      // The digit goes only if exactly ten more follow. "89123456789" loses its 8, but the ten
      // digits of "8123456789" stay, because there the 8 belongs to the number.
      return digits.replace(/^[18](?=\d{10}$)/, '');
    case '+36':
      // Both digits go together: "06201234567" becomes "201234567". A single leading 0 stays.
      return digits.replace(/^06/, '');
    // In Italy, the 0 is part of the number.
    case '+39':
      return digits;
    default:
      // At most one 0 is removed, so "09012345678" becomes "9012345678".
      return digits.replace(/^0/, '');
  }
}

/**
 * Returns the international form of a typed number. One that begins with "+" or "00" has its own
 * calling code; any other was typed as for a domestic call.
 */
export function internationalPhoneNumber(callingCode: string, typed: string): string {
  // Spaces, brackets and hyphens are gone from here on, and so is the plus sign, which is why the
  // next line looks for it in the typed text.
  const digits = digitsOf(typed);
  // NFKC turns a full-width "＋" into "+". Only characters such as spaces and brackets may precede
  // the sign, so "(+44)" counts, but a plus sign after a digit does not.
  const isInternational = /^\W*\+/.test(typed.normalize('NFKC')) || digits.startsWith('00');
  // If nothing was typed, the result is the calling code alone; the length of the number is not
  // checked.
  if (!isInternational) return callingCode + withoutTrunkPrefix(callingCode, digits);
  // "00819012345678" becomes "+819012345678", the same form as a number typed with a plus sign.
  const number = `+${digits.replace(/^00/, '')}`;
  // The caller's calling code no longer matters here. If the table lacks the number's own code,
  // the number is returned with its digits unchanged.
  const ownCode = findPhoneCountryCodePrefix(number);
  // People often add the domestic 0, as in "+44 (0)7911 123456".
  return ownCode ? ownCode + withoutTrunkPrefix(ownCode, number.slice(ownCode.length)) : number;
}

/** Finds the countries whose code or name in any language contains the text. */
export function searchPhoneCountries(text: string): readonly PhoneCountryOption[] {
  // An empty query is contained in every name, so it returns the whole list.
  const query = text.trim().toLowerCase();
  // The text may stand anywhere: "81" finds both "+81" and "+381", while "+81" finds only Japan.
  return PHONE_COUNTRY_OPTIONS.filter(({ code, flagCode, labelEn, labelZhCn, labelZhTw }) =>
    [code, flagCode, labelEn, labelZhCn, labelZhTw].some((name) =>
      name.toLowerCase().includes(query),
    ),
  );
}
