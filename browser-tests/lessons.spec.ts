/*
 * Follows trainings and lessons from the member who runs them to the members who find them. In the
 * first test the owner's new page gives the address that the joiner opens, and the calling off
 * must come after the joining, since the joiner's notification depends on it. In the second a
 * coach's new title is looked for in another member's list, and that member, who is no coach, is
 * led to the application instead of the lesson form.
 */
import {expect} from '@playwright/test';
import {openAs, test} from './signIn';

test('a member opens a training, another joins it, and it is called off', async ({browser}) => {
  const owner = await openAs(browser, 'berk.ozer', '/training/new');
  await owner.getByPlaceholder('Örn. Moda Sahil Kortları').fill('Göztepe Parkı');
  await owner.getByRole('radio', {name: 'Her seviye'}).click();
  await owner.getByRole('button', {name: 'İlanı aç'}).click();
  await expect(owner.getByText('Göztepe Parkı')).toBeVisible();

  // The address is known only once the training exists, and url() does not wait, so the check
  // above has to come first.
  const joiner = await openAs(browser, 'sinan_turan', new URL(owner.url()).pathname);
  await joiner.getByRole('button', {name: 'Katıl', exact: true}).click();
  await joiner.getByRole('button', {name: 'Tamam'}).click();
  await expect(joiner.getByRole('button', {name: 'Ayrıl'})).toBeVisible();

  await owner.reload();
  await expect(owner.getByText('Sinan Turan')).toBeVisible();
  await owner.getByRole('button', {name: 'İlanı iptal et'}).click();
  await owner.getByRole('button', {name: 'İptal et', exact: true}).click();
  await expect(owner.getByText('İptal edildi')).toBeVisible();
  await joiner.goto('/notifications');
  await expect(joiner.getByText('Katıldığın antrenman iptal edildi')).toBeVisible();
});

test('a coach changes a lesson that was read first, and others find it by its new title', async ({browser}) => {
  const coach = await openAs(browser, 'derya.koc', '/pelto-lesson');
  await coach.getByRole('button', {name: /^Ayak hareketi kampı/}).click();
  await coach.getByRole('button', {name: 'İlanı düzenle'}).click();
  const title = coach.getByPlaceholder('Örn. Sıfırdan tenis: ilk 8 ders');
  // Waits for the stored title, so that the new one replaces loaded text and is not typed into a
  // form still loading.
  await expect(title).toHaveValue('Ayak hareketi kampı');
  await title.fill('Sabah kampı');
  await coach.getByRole('button', {name: 'Kaydet'}).click();
  await coach.getByRole('button', {name: 'Tamam'}).click();
  await expect(coach.getByRole('heading', {name: 'Sabah kampı'})).toBeVisible();

  const member = await openAs(browser, 'emre.kaya', '/pelto-lesson');
  await expect(member.getByRole('button', {name: 'Sabah kampı, Derya Koç'})).toBeVisible();

  await member.goto('/lesson/new'); // no coach: told before anything is filled in
  await member.getByRole('button', {name: 'Koç olarak başvur'}).click();
  await expect(member.getByText('KENDİNİ ANLAT')).toBeVisible();
});
