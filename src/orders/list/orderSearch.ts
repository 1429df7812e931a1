// Order numbers are often typed on a Chinese keyboard, in full-width letters and digits.
export { normalizeSearch as normalizeOrderSearch } from '@/domain/plainText';
