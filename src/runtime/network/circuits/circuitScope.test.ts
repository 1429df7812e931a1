import { circuitScope } from './circuitScope';

const ORIGIN = 'https://tarnova.example:8443';

it.each([
  ['/api/mobile/orders/17/cancel?x=/y', '/api/mobile/orders'],
  ['/api/mobile', '/api/mobile'],
  ['//api//mobile//orders/', '/api/mobile/orders'],
  ['/api/coaches/17', '/api'],
  ['/', '/'],
])('assigns %s to the area %s', (path, area) => {
  expect(circuitScope(ORIGIN + path)).toBe(ORIGIN + area);
});

it('has one area for invalid URLs', () => {
  expect(circuitScope('/api/mobile/orders')).toBe('invalid-url');
});
