import {asMember} from './asMember';
import {insert} from './matches';
import {AYSE, BORA, OPERATOR} from './members';

const racket = {title: 'Raket', price: 500, category: 'raket', condition: 'az'};

test('members sell in their own name and change nothing of others', () =>
  asMember(AYSE, async db => {
    const {id, status} = await insert(db, 'market_listings', racket);
    expect(status).toBe('active');
    const add =
      'insert into market_listings (seller_id, title, price, category, condition, image_url) values ($1, $2, 1, $3, $4, $5)';
    expect(await db.refusal(add, [BORA, 'Raket', 'raket', 'az', null])).toContain('row-level security');
    expect(await db.refusal(add, [AYSE, 'Raket', 'raket', 'az', 'https://izci.example/1.jpg'])).toContain(
      'Kendi yüklediğin',
    );
    await db.as(BORA);
    expect(await db.query("update market_listings set status = 'sold' returning id")).toEqual([]);
    expect(await db.query('delete from market_listings returning id')).toEqual([]);
    expect(await db.refusal('update market_listings set price = 0')).toContain('permission denied');
    await db.as(OPERATOR);
    expect(await db.query('delete from market_listings returning id')).toEqual([{id}]);
  }));

test('only operators fill the shop, and a hidden product is hidden', () =>
  asMember(OPERATOR, async db => {
    const add = "insert into shop_products (title, buy_url) values ('Top', $1)";
    await db.query(add, ['https://magaza.example']);
    expect(await db.refusal(add, ['javascript:alert(1)'])).toContain('https://');
    await db.as(AYSE);
    expect(await db.refusal(add, ['https://magaza.example'])).toContain('row-level security');
    expect(await db.query('select title from shop_products')).toEqual([{title: 'Top'}]);
    await db.as(OPERATOR);
    await db.query('update shop_products set active = false');
    await db.as(null);
    expect(await db.query('select title from shop_products')).toEqual([]);
  }));
