/*
 * Sorts the additional data for a page of search results into three maps, so that a row can look
 * up its coach's avatar, resorts and best certification by id. The response holds three flat lists
 * in which a coach can occur several times, and each list settles this in its own way: the last
 * avatar wins, resorts are collected, and the highest certification is kept.
 */
import type { CoachSearchLevel } from '@/domain/coachSearch';
import { fieldsOf, numberOf, recordsOf, textOf, type Fields } from '@/domain/fields';
import {
  normalizePublicCertificationProjection,
  type PublicCertification,
} from '@/domain/publicCertifications';
import { resolveWebAssetUrl } from '@/runtime/network/webUrls';

import type { SearchResortPricing } from '../coachTypes';

/** Additional data for the rows of a page of search results, by coach id. */
export interface CoachSearchEnrichment {
  avatars: Map<string, string>;
  resorts: Map<string, SearchResortPricing[]>;
  /** The highest certification of each coach. */
  certifications: Map<string, PublicCertification>;
}

/**
 * The numbers matter only in comparison with each other: a higher level needs a higher number.
 */
const RANKS: Record<CoachSearchLevel, number> = { level_1: 1, level_2: 2, level_3: 3 };

export function readCoachEnrichment(data: unknown): CoachSearchEnrichment {
  const fields = fieldsOf(data);
  const enrichment: CoachSearchEnrichment = {
    avatars: new Map(),
    resorts: new Map(),
    certifications: new Map(),
  };

  for (const entry of recordsOf(fields.avatars)) {
    enrichment.avatars.set(coachIdOf(entry), resolveWebAssetUrl(textOf(entry.avatar_url)));
  }

  for (const entry of recordsOf(fields.resorts)) {
    const resort = readResort(entry);
    const known = enrichment.resorts.get(coachIdOf(entry)) ?? [];
    // Resorts stay in the order of the response, and one without an id is skipped.
    if (resort.id) enrichment.resorts.set(coachIdOf(entry), [...known, resort]);
  }

  recordsOf(fields.certifications).forEach((entry, position) => {
    const certification = normalizePublicCertificationProjection(entry, position);
    if (!certification) return;
    const known = enrichment.certifications.get(coachIdOf(entry));
    // The comparison is strict, so of two equal levels the first stays. With level_1, level_3 and
    // level_2 in turn, level_3 replaces level_1 (3 > 1) and level_2 changes nothing.
    if (!known || RANKS[certification.levelKey] > RANKS[known.levelKey]) {
      enrichment.certifications.set(coachIdOf(entry), certification);
    }
  });

  return enrichment;
}

const coachIdOf = (entry: Fields) => textOf(entry.coach_user_id);

function readResort(entry: Fields): SearchResortPricing {
  // A group price that is missing becomes null, the value that stands for no group price, while a
  // missing private price stays undefined.
  return {
    id: textOf(entry.id),
    name: textOf(entry.name),
    settlementCurrency: textOf(entry.settlement_currency).trim() || undefined,
    privatePrice: numberOf(entry.private_price),
    groupPrice: numberOf(entry.group_price) ?? null,
    groupPriceMinRiders: numberOf(entry.min_group_size),
    groupPriceMaxRiders: numberOf(entry.max_group_size),
    pricingConfirmed: entry.pricing_confirmed === true,
  };
}
