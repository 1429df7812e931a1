/*
 * Holds the fixed list of resorts and answers questions about them: currency, country code,
 * localized names and search words. A builder turns a rank, names, region and country into a full
 * row, and the lookup tables supply what follows from the country. Regions and countries are
 * stored in English, which also serves as the key to their Chinese names.
 */
import { inLanguage } from '../core/languages';

/** The currency of the lessons in each country. */
const CURRENCIES = { Japan: 'JPY', Canada: 'CAD', France: 'EUR', China: 'CNY' };

const COUNTRY_CODES = { Japan: 'JP', Canada: 'CA', France: 'FR', China: 'CN' };

/**
 * One zone serves a whole country, so resorts in the same country cannot differ in time zone.
 */
const ZONES = {
  Japan: 'Asia/Tokyo',
  Canada: 'America/Vancouver',
  France: 'Europe/Paris',
  China: 'Asia/Shanghai',
};

/** A row of the table `resorts`. */
export type Resort = {
  id: string;
  name_en: string;
  name_zh_cn: string;
  name_zh_tw: string;
  region: string;
  country: keyof typeof CURRENCIES;
  timezone: string;
  popularity_score: number;
  status: string;
};

function resort(
  rank: number,
  [name_en, name_zh_cn, name_zh_tw]: [string, string, string],
  region: string,
  country: Resort['country'] = 'Japan',
): Resort {
  // The rank must be unique, because it becomes the last twelve digits of the id: rank 6 gives
  // 000000000006 and a popularity score of 94. Moving a resort to another rank therefore changes
  // its id too.
  const id = `55555555-0000-4000-8000-${String(rank).padStart(12, '0')}`;
  const names = { name_en, name_zh_cn, name_zh_tw, region, country };
  return { id, ...names, timezone: ZONES[country], popularity_score: 100 - rank, status: 'active' };
}

export const RESORTS = {
  niseko: resort(1, ['Niseko United', '二世谷', '二世谷'], 'Hokkaido'),
  happo: resort(2, ['Hakuba Happo-one', '白马八方尾根', '白馬八方尾根'], 'Nagano'),
  furano: resort(3, ['Furano', '富良野', '富良野'], 'Hokkaido'),
  nozawa: resort(4, ['Nozawa Onsen', '野泽温泉', '野澤溫泉'], 'Nagano'),
  rusutsu: resort(5, ['Rusutsu', '留寿都', '留壽都'], 'Hokkaido'),
  whistler: resort(
    6,
    ['Whistler Blackcomb', '惠斯勒黑梳山', '惠斯勒黑梳山'],
    'British Columbia',
    'Canada',
  ),
  shiga: resort(7, ['Shiga Kogen', '志贺高原', '志賀高原'], 'Nagano'),
  myoko: resort(8, ['Myoko Akakura', '妙高赤仓', '妙高赤倉'], 'Niigata'),
  zao: resort(9, ['Zao Onsen', '藏王温泉', '藏王溫泉'], 'Yamagata'),
  chamonix: resort(
    10,
    ['Chamonix Mont-Blanc', '夏慕尼勃朗峰', '霞慕尼白朗峰'],
    'French Alps',
    'France',
  ),
  naeba: resort(11, ['Naeba', '苗场', '苗場'], 'Niigata'),
  goryu: resort(12, ['Hakuba Goryu', '白马五龙', '白馬五龍'], 'Nagano'),
  kiroro: resort(13, ['Kiroro', '喜乐乐', '喜樂樂'], 'Hokkaido'),
  yuzawa: resort(14, ['Gala Yuzawa', 'GALA 汤泽', 'GALA 湯澤'], 'Niigata'),
  karuizawa: resort(15, ['Karuizawa', '轻井泽', '輕井澤'], 'Nagano'),
  tomamu: resort(16, ['Tomamu', '星野 Tomamu', '星野 Tomamu'], 'Hokkaido'),
  appi: resort(17, ['Appi Kogen', '安比高原', '安比高原'], 'Iwate'),
  wanlong: resort(18, ['Wanlong, Chongli', '崇礼万龙', '崇禮萬龍'], 'Hebei', 'China'),
};

/** The Chinese names of regions and countries, by which people also search. */
const CHINESE: Record<string, string> = {
  'Niseko United': '二世古 新雪谷',
  Hokkaido: '北海道',
  Nagano: '长野 長野',
  Niigata: '新潟',
  Yamagata: '山形',
  Iwate: '岩手',
  Hebei: '河北',
  'British Columbia': '卑诗省 卑詩省',
  'French Alps': '阿尔卑斯 阿爾卑斯',
  Japan: '日本',
  Canada: '加拿大',
  France: '法国 法國',
  China: '中国 中國',
};

export const currencyOf = (place: Resort): string => CURRENCIES[place.country];

export const countryCodeOf = (place: Resort): string => COUNTRY_CODES[place.country];

export function resortName(place: Resort, locale: unknown): string {
  return inLanguage(locale, [place.name_en, place.name_zh_cn, place.name_zh_tw]);
}

export function countryName({ country }: Resort, locale: unknown): string {
  // The text holds the simplified name, then the traditional one. France gives 法国 and 法國; Japan
  // has a single form, which serves for both. Without an entry, both fall back to the English
  // name.
  const [simplified = country, traditional = simplified] = CHINESE[country]?.split(' ') ?? [];
  return inLanguage(locale, [country, simplified, traditional]);
}

export const findResort = (id: unknown): Resort | undefined =>
  Object.values(RESORTS).find((place) => place.id === id);

/** All names by which people can search for the resort. */
export function resortWords(place: Resort): string {
  const { name_en, name_zh_cn, name_zh_tw, region, country } = place;
  const english = [name_en, region, country];
  // A name without a Chinese entry, such as Furano, yields undefined, which join turns into an
  // empty text, leaving just an extra space.
  return [...english, name_zh_cn, name_zh_tw, ...english.map((name) => CHINESE[name])].join(' ');
}
