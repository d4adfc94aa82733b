import {expect, type Page} from '@playwright/test';
import {openAs, test} from './signIn';

const answer = (page: Page, name: string) => page.getByRole('alertdialog').getByRole('button', {name}).click();

test('an operator suspends a member, who learns why, and lets them back in', async ({browser}) => {
  const operator = await openAs(browser, 'operator', '/admin');
  await operator.getByRole('button', {name: /^Üyeler/}).click();
  await operator.getByPlaceholder('İsim, kullanıcı adı ya da semt ara').fill('selim');
  await operator.getByRole('button', {name: /Selim Başaran/}).click();
  await operator.getByRole('button', {name: 'Banla', exact: true}).click();
  await expect(operator.getByText('Ban süresini seç.')).toBeVisible();
  await answer(operator, 'Tamam');
  await operator.getByRole('radio', {name: '7 gün'}).click();
  await operator.getByPlaceholder('Ban sebebi (kullanıcıya gösterilir)').fill('Sahte skor');
  await operator.getByRole('button', {name: 'Banla', exact: true}).click();
  await answer(operator, 'Banla');
  await answer(operator, 'Tamam');

  const member = await openAs(browser, 'selim_basaran', '/');
  await expect(member.getByText('Sahte skor')).toBeVisible();
  await operator.getByRole('button', {name: 'Banı kaldır'}).click();
  await answer(operator, 'Kaldır');
  await answer(operator, 'Tamam');
  await member.reload();
  await expect(member.getByRole('button', {name: 'Hikâye ekle'})).toBeVisible();
  await expect(member.getByText('Sahte skor')).toHaveCount(0);
});

test('an objection is decided by the score, and only by operators', async ({browser}) => {
  const operator = await openAs(browser, 'operator', '/admin/disputes');
  const dispute = operator.locator('div', {has: operator.getByLabel('Doğru skor'), hasText: 'Ozan Kurt'}).last();
  await expect(dispute).toContainText('İtiraz sebebi: Skor yanlış');
  await dispute.getByLabel('Doğru skor').fill('4-6 2-6');
  await dispute.getByRole('button', {name: 'Takım 1', exact: true}).click();
  await answer(operator, 'Onayla');
  await expect(operator.getByText(/Bu skor seçtiğin sonuca uymuyor/)).toBeVisible();
  await answer(operator, 'Tamam');
  await dispute.getByRole('button', {name: 'Takım 2', exact: true}).click();
  await answer(operator, 'Onayla');
  await expect(dispute).toHaveCount(0);

  const member = await openAs(browser, 'elif', '/admin/disputes');
  await expect(member.getByText('Bu sayfa sadece yöneticiye açık.')).toBeVisible();
});
