import type { Family } from '../../family';

export const releasePolicy: Family = ({ web }) => {
  // No app version is blocked before the public release.
  web.get('/api/mobile/app-version', () =>
    Response.json({ enforce: false, releaseStage: 'pre_market' }),
  );
};
