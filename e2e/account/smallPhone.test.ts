import { people } from '../../local-backend/data/people';
import { en } from '../../src/account/copy/en';
import { zhCn } from '../../src/account/copy/zh-CN';
import { zhTw } from '../../src/account/copy/zh-TW';
import * as deletionEn from '../../src/account/deletion/copy/en';
import * as deletionCn from '../../src/account/deletion/copy/zh-CN';
import * as deletionTw from '../../src/account/deletion/copy/zh-TW';
import { press } from '../support/buttons';
import { LANGUAGES } from '../support/languages';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';
import { expectText, field, HOME, row } from './accountPages';

const VISITS = [
  ['en-US', 'learner', en, deletionEn.en],
  ['en-US', 'coach', en, deletionEn.en],
  ['zh-CN', 'coach', zhCn, deletionCn.zhCn],
  ['zh-TW', 'learner', zhTw, deletionTw.zhTw],
] as const;

for (const [locale, role, c, d] of VISITS) {
  test.describe(`in ${locale}`, () => {
    // Tall, so that one picture shows a whole page.
    test.use({ locale, viewport: { width: 320, height: 1300 } });

    test(`the ${role}’s pages fit a narrow phone`, async ({ page, picture }) => {
      test.slow();
      const { navigation: texts, currency } = LANGUAGES[locale];
      const back = () => page.goBack();
      async function visit(title: string, text: string, name: string) {
        await row(page, title).first().click();
        await expectText(page, text);
        await picture(name);
      }
      await openSignedIn(page, people[role], HOME);
      await expectText(page, people[role].name);
      await picture('home');
      await visit(texts.account.points, c.earnTitle, 'points');
      await back();
      await visit(texts.account.invite, c.howWorks, 'invites');
      await back();
      await visit(texts.about.title, texts.about.upToDate, 'about');
      await back();
      await visit(texts.account.legal, texts.legalHub.description, 'legal');
      await back();
      await visit(texts.account.settings, texts.settings.marketingEmailTitle, 'settings');
      await visit(currency.label, texts.currency.description, 'currency');
      await back();
      await visit(texts.settings.deleteAccountTitle, d.blocked, 'deletion');

      await back();
      await back();
      await visit(texts.account.editProfileCta, c.phone, 'profile');
      await visit(c.phone, c.currentContact, 'phone');
      await field(page, c.newPhone).fill('9012345678');
      await press(page, c.sendCode);
      await expect(field(page, c.verificationCode)).toBeFocused();
      await picture('code');
      await press(page, c.close);
      await visit(c.editPhoto, c.chooseAvatar, 'avatars');
    });
  });
}
