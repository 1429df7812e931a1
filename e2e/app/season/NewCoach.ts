import { expect, type Page } from '@playwright/test';

import { enCatalog } from '../../../src/i18n/catalogs/en';
import { fill } from '../../../src/i18n/fill';
import { press } from '../../support/buttons';
import { publishPrice } from '../../support/coachCalendar';
import { photo, workspace } from '../../support/coachWorkspace';
import { cards, expectStatus, sheet, tab } from '../../support/orderPage';
import { beginAccount, fillAccountAbroad, IBAN } from '../../support/payoutAccountForms';
import { WalletPage } from '../../support/WalletPage';

const { coachLaunch: texts, coachOperations, orders, tabs } = enCatalog;

/** The steps of a coach's first season. Each starts on the page where the step before it ended. */
export class NewCoach {
  readonly name = 'Noah Powder';
  readonly email = 'noah@example.com';
  readonly wallet: WalletPage;
  private readonly workspace: ReturnType<typeof workspace>;

  constructor(readonly page: Page) {
    this.wallet = new WalletPage(page);
    this.workspace = workspace(page);
  }

  openTab(name: keyof typeof tabs): Promise<void> {
    return this.page.getByRole('tab', { name: tabs[name] }).last().click();
  }

  async apply(): Promise<void> {
    const { button, choice, certificate, seeHeading, ...form } = this.workspace;
    await button(texts.startApplication).click();
    await form.fillIdentity();
    await form.goOnTo('2');
    await choice('radio', texts.ski).click();
    await choice('radio', texts.levelName.level_2).click();
    await form.addCertificate(photo(1));
    await expect(certificate(1)).toBeVisible();
    await form.goOnTo('3');
    await form.agree();
    await button(texts.submit).click();
    await seeHeading(texts.gateTitle.pending);
  }

  async writeProfile(resort: string): Promise<void> {
    const { button, choice, field, pick } = this.workspace;
    await button(texts.readinessAction.profile).click();
    await field(texts.publicName).fill(this.name);
    await field(texts.bioZh).fill('我喜欢教初学者。');
    await button(texts.addAvatar).click();
    await pick(button(texts.chooseFromPhotos), photo(4));
    await expect(button(texts.replaceAvatar)).toBeEnabled();
    await button(texts.nextStep).click();
    await field(texts.experience).fill('6');
    await choice('checkbox', texts.languageName.en).check();
    await choice('checkbox', texts.styleName.carving).check();
    await this.page.getByRole('button', { name: texts.chooseResorts }).click();
    await field(texts.countrySearchPlaceholder).fill('jp');
    await sheet(this.page).getByRole('checkbox').click();
    await sheet(this.page).getByRole('checkbox', { name: resort }).click();
    await press(this.page, /^Confirm 1 resort/);
    await button(texts.nextStep).click();
    await button(texts.saveProfile).click();
  }

  async publishPrice(hourly: number): Promise<void> {
    await press(this.page, texts.readinessAction.pricing);
    await publishPrice(this.page, `${hourly}`);
    await this.backToWorkspace();
  }

  /** Seven days, each with a morning from 09:00 to 12:00 and an afternoon from 13:00 to 16:00. */
  async publishWeek(): Promise<void> {
    await press(this.page, texts.readinessAction.availability);
    await press(this.page, fill(texts.consecutiveDaysQuick, { count: 7 }));
    await press(this.page, texts.addAnotherTimeRange);
    await press(this.page, fill(texts.publishAvailabilityCount, { count: 14 }));
    await expect(tab(this.page, `${texts.availabilityTabManage} 14`)).toBeVisible();
    await this.backToWorkspace();
  }

  /** Opens the order with this status. There must be exactly one. */
  async openWaitingOrder(status: string): Promise<void> {
    await this.openTab('workspace');
    await this.openTab('orders');
    await cards(this.page).filter({ hasText: status }).click();
    await expectStatus(this.page, status);
  }

  async replyTo(review: string, reply: string): Promise<void> {
    await this.openTab('workspace');
    await press(this.page, new RegExp(`^${coachOperations.rating} `));
    await this.page.getByRole('article').filter({ hasText: review }).getByRole('button').click();
    await sheet(this.page).getByRole('textbox').fill(reply);
    await press(this.page, orders.coachReviews.publishReply);
    await expect(sheet(this.page)).toBeHidden();
    await this.backToWorkspace();
  }

  openWallet(): Promise<void> {
    return press(this.page, new RegExp(`^${coachOperations.estimatedIncome} `));
  }

  async addPayoutAccount(): Promise<void> {
    const { page, wallet } = this;
    await wallet.openTab('accounts');
    await page.getByRole('button', { name: wallet.texts.addAccount }).first().click();
    await beginAccount(page, wallet, '🇩🇪');
    await fillAccountAbroad(wallet, { bank: 'Commerzbank', swift: 'COBADEFF', number: IBAN });
    await wallet.button(wallet.texts.save).click();
    await expect(wallet.text('Commerzbank')).toBeVisible();
  }

  private backToWorkspace(): Promise<void> {
    return this.page.getByRole('button', { name: /back/i }).first().click();
  }
}
