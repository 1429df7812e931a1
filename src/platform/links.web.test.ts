import type * as Links from './links.web';

function openedAt(address: string) {
  const location = new URL(address);
  const page = Object.assign(new EventTarget(), { location });
  const { window } = globalThis;
  Object.assign(globalThis, { window: page });
  try {
    jest.resetModules();
    return jest.requireActual<typeof Links>('./links.web');
  } finally {
    Object.assign(globalThis, { window });
  }
}

test.each([
  ['https://tarnova.example/', null],
  ['https://tarnova.example/orders?a=b#c', 'https://tarnova.example/orders?a=b#c'],
  ['http://localhost:4370/', null],
  ['http://localhost:4370/?ref=A1B2C3', 'tarnova://?ref=A1B2C3'],
  ['http://localhost:4370/coaches/a?b=c#d', 'tarnova://coaches/a?b=c#d'],
])('the page at %s reports the launch link %s', async (address, link) => {
  expect(await openedAt(address).initialUrl()).toBe(link);
});
