import type { AddRoutes } from '../../backendContext';

export const releasePolicy: AddRoutes = ({ web }) => {
  // No app version is blocked before the public release.
  web.get('/api/mobile/app-version', () =>
    Response.json({ enforce: false, releaseStage: 'pre_market' }),
  );
};
