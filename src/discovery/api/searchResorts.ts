import { recordsOf, textOf, type Fields } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import type { LoadResult } from '@/runtime/RecordLoader';

const MAX_RESORTS = 24;

export interface SearchResort {
  id: string;
  name: string;
  country?: string | undefined;
  region?: string | undefined;
}

/** The columns that may contain a resort's name, in order of preference. */
const NAME_COLUMNS: Record<Locale, string[]> = {
  en: ['name_en', 'name_zh_cn'],
  'zh-CN': ['name_zh_cn', 'name_en'],
  'zh-TW': ['name_zh_tw', 'name_zh_cn', 'name_en'],
};

export function resortName(resort: Fields, locale: Locale): string {
  const column = NAME_COLUMNS[locale].find((name) => (resort[name] ?? null) !== null);
  return column ? textOf(resort[column]) : '';
}

/** Returns the most popular resorts, as options for a filter. */
export async function fetchSearchResorts(
  locale: Locale,
): Promise<LoadResult<SearchResort[], unknown>> {
  try {
    const { data } = await getSupabase()
      .from('resorts')
      .select('id,name_en,name_zh_cn,name_zh_tw,country,region,popularity_score')
      .eq('status', 'active')
      .order('popularity_score', { ascending: false })
      .limit(MAX_RESORTS)
      .throwOnError();
    const resorts = recordsOf(data)
      .map((resort) => ({
        id: textOf(resort.id),
        name: resortName(resort, locale),
        country: textOf(resort.country).trim() || undefined,
        region: textOf(resort.region).trim() || undefined,
      }))
      .filter(({ id, name }) => id && name);
    return { ok: true, data: resorts };
  } catch (error) {
    return { ok: false, error };
  }
}
