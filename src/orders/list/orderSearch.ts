// Order numbers are often typed with a Chinese keyboard, which can produce full-width characters.
export { normalizeSearch as normalizeOrderSearch } from '@/domain/plainText';
