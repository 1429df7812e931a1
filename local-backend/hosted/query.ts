import type { JsonRecord } from '../core/json';
import { Refusal } from '../core/Refusal';

const OPTIONS = new Set(['select', 'order', 'limit', 'offset', 'columns']);

/** Splits a list such as `(a,"b,c")` into its values. */
function splitList(text: string): string[] {
  return [...text.slice(1, -1).matchAll(/"((?:[^"\\]|\\.)*)"|([^,]+)/g)].map(
    ([, quoted, plain]) => quoted?.replace(/\\(.)/g, '$1') ?? plain ?? '',
  );
}

const CONDITION = /^(not\.)?(\w+)\.(.*)$/s;

/** Whether `passes` supports the operator of a condition. */
export function isCondition(condition: string): boolean {
  return ['eq', 'neq', 'in', 'is'].includes(CONDITION.exec(condition)?.[2] ?? '');
}

/**
 * Whether a value meets a condition such as `eq.3`, in the syntax of the hosted project's tables
 * and channels.
 */
export function passes(value: unknown, condition: string): boolean {
  const [, negated, operator, operand = ''] = CONDITION.exec(condition) ?? [];
  const text = String(value);
  const known = value !== null && value !== undefined;
  const result = (() => {
    switch (operator) {
      case 'eq':
        return known && text === operand;
      case 'neq':
        return known && text !== operand;
      case 'in':
        return known && splitList(operand).includes(text);
      case 'is':
        return text === operand;
      default:
        // Ignoring an unknown filter would silently return too many rows.
        throw new Refusal(400, {
          code: 'PGRST100',
          message: `The local backend does not know the filter "${condition}"`,
        });
    }
  })();
  return negated ? !result : result;
}

export function filterRows(rows: JsonRecord[], query: URLSearchParams): JsonRecord[] {
  const conditions = [...query].filter(([name]) => !OPTIONS.has(name));
  return rows.filter((row) => conditions.every(([name, wanted]) => passes(row[name], wanted)));
}

function compare(a: unknown, b: unknown): number {
  if (typeof a === 'number' && typeof b === 'number') return a - b;
  return String(a) < String(b) ? -1 : Number(String(a) > String(b));
}

/** Sorts by `order`, such as `popularity.desc,name`, and returns the requested page. */
export function orderRows(rows: JsonRecord[], query: URLSearchParams): JsonRecord[] {
  const keys = (query.get('order') ?? '').split(',').filter(Boolean);
  const sorted = [...rows].sort((a, b) => {
    for (const key of keys) {
      const [name = '', direction] = key.split('.');
      const order = compare(a[name], b[name]) * (direction === 'desc' ? -1 : 1);
      if (order) return order;
    }
    return 0;
  });
  const start = Number(query.get('offset') ?? 0);
  return sorted.slice(start, start + Number(query.get('limit') ?? Infinity));
}

export function pickColumns(rows: JsonRecord[], select = '*'): JsonRecord[] {
  if (select === '*') return rows;
  const names = select.split(',');
  return rows.map((row) => Object.fromEntries(names.map((name) => [name, row[name]])));
}
