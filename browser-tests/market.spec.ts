/*
 * Puts a racket up for sale, first with an empty form that must be refused, and follows it on the
 * seller's and a buyer's page until it is sold.
 */
import {expect} from '@playwright/test';
import {openAs, test} from './signIn';

test('gear finds its buyer through a chat, and is marked sold', async ({browser}) => {
  const seller = await openAs(browser, 'tolga.sen', '/market/new');
  await seller.getByRole('button', {name: 'İLANI YAYINLA'}).click();
  await expect(seller.getByText('Başlık en az 3 harf olmalı.')).toBeVisible();
  await seller.getByPlaceholder(/Wilson/).fill('Head Speed');
  // The price is typed with a thousands dot and a unit, and must come out as 1.250 ₺.
  await seller.getByPlaceholder('0 = ücretsiz').fill('1.250 TL');
  await seller.getByRole('radio', {name: 'Raket'}).click();
  await seller.getByRole('radio', {name: 'Az kullanılmış'}).click();
  await seller.getByRole('button', {name: 'İLANI YAYINLA'}).click();
  await expect(seller.getByText('1.250 ₺')).toBeVisible();

  const buyer = await openAs(browser, 'emre.kaya', new URL(seller.url()).pathname);
  // Seen before the sale, so that its absence afterwards means something.
  await expect(buyer.getByRole('button', {name: 'SATICIYA MESAJ AT'})).toBeVisible();
  await seller.getByRole('button', {name: 'SATILDI OLARAK İŞARETLE'}).click();
  await expect(seller.getByText('SATILDI', {exact: true})).toBeVisible();
  await buyer.reload();
  await expect(buyer.getByText('SATILDI', {exact: true})).toBeVisible();
  // Comes after the sold mark is visible, as a page still loading would have no button either.
  await expect(buyer.getByRole('button', {name: 'SATICIYA MESAJ AT'})).toHaveCount(0);
});
