/** Maps the Traditional characters in banks' names to their Simplified forms. */
// prettier-ignore
const BANK_SEARCH_CHAR_MAP: Readonly<Record<string, string>> = {
  臺: '台', 灣: '湾', 國: '国', 銀: '银', 東: '东', 華: '华', 儲: '储',
  興: '兴', 豐: '丰', 聯: '联', 廣: '广', 發: '发', 業: '业', 託: '托',
  郵: '邮', 樂: '乐', 網: '网', 眾: '众', 創: '创', 匯: '汇', 滙: '汇',
};

/**
 * Normalizes a search text or a bank's name for comparison. Aliases of banks are already in this
 * form.
 */
export function normalizeBankSearchText(text: string): string {
  return [...text.normalize('NFKC').toLocaleLowerCase()]
    .map((character) => BANK_SEARCH_CHAR_MAP[character] ?? character)
    .join('')
    .replace(/[\s·・()（）.\-_/]+/g, '');
}

interface SearchedBank {
  code: string;
  name: string;
  aliases?: readonly string[] | undefined;
}

/** Finds banks by their aliases, or by code and name if they have none. */
export function searchBanks<Bank extends SearchedBank>(banks: readonly Bank[], query: string) {
  const normalizedQuery = normalizeBankSearchText(query);
  return banks.filter(({ code, name, aliases }) => {
    const keys = aliases?.length ? aliases : [code, name].map(normalizeBankSearchText);
    return keys.some((key) => key.includes(normalizedQuery));
  });
}
