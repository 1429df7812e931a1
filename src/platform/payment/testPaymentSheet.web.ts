export type TestPaymentChoice = 'pay' | 'decline' | 'cancel';

const STYLE = `
  .test-payment { box-sizing: border-box; width: 100%; max-width: 440px; margin: auto auto 0;
    padding: 24px; border: 0; border-radius: 20px 20px 0 0; color: #1f2937;
    font: 16px/1.5 Roboto, system-ui, sans-serif; }
  .test-payment::backdrop { max-width: 440px; margin: auto; background: rgb(15 23 42 / 45%); }
  .test-payment form { display: grid; gap: 12px; }
  .test-payment h2 { margin: 0; font-size: 20px; }
  .test-payment p { margin: 0; padding: 12px; border-radius: 8px; background: #fffbeb;
    color: #92400e; font-size: 14px; }
  .test-payment strong { font-size: 32px; }
  .test-payment button { min-height: 48px; border: 1px solid #6b7280; border-radius: 8px;
    background: none; color: inherit; font: inherit; font-weight: 600; cursor: pointer; }
  .test-payment button[value=pay] { border: 0; background: #1f2937; color: #fff; }`;

function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]>,
  ...children: (Node | string)[]
) {
  const created = Object.assign(document.createElement(tag), properties);
  created.append(...children);
  return created;
}

/**
 * Like the real sheet, it is separate from the app's interface: it covers everything and has its
 * own design.
 */
export function askInTestSheet(texts: { title: string; amount: string; payLabel: string }) {
  const button = (value: TestPaymentChoice, label: string) => element('button', { value }, label);
  const form = element(
    'form',
    { method: 'dialog' },
    element('h2', {}, texts.title),
    element('p', {}, 'This is a test. No card is asked for and no money moves.'),
    element('strong', {}, texts.amount),
    button('pay', texts.payLabel),
    button('decline', 'Be declined'),
    button('cancel', 'Cancel'),
  );
  const sheet = element(
    'dialog',
    { className: 'test-payment', lang: 'en', ariaLabel: texts.title },
    element('style', {}, STYLE),
    form,
  );
  document.body.append(sheet);
  sheet.showModal();
  return new Promise<TestPaymentChoice>((resolve) => {
    sheet.addEventListener('close', () => {
      sheet.remove();
      const { returnValue } = sheet;
      resolve(returnValue === 'pay' || returnValue === 'decline' ? returnValue : 'cancel');
    });
  });
}
