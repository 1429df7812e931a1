import type { Family } from '../../family';

export const releasePolicy: Family = ({ web }) => {
  // Before the market release no version is turned away.
  web.get('/api/mobile/app-version', () =>
    Response.json({ enforce: false, releaseStage: 'pre_market' }),
  );
};
