/** The colours of error and update pages, which must not depend on the theme provider. */
export const noticeColors = {
  page: '#F8FAFC',
  card: '#FFFFFF',
  title: '#0F172A',
  message: '#475569',
  error: '#B91C1C',
  action: '#2563EB',
  note: '#F1F5F9',
  scrim: 'rgba(15, 23, 42, 0.55)',
} as const;
