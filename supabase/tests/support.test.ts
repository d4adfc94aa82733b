import {asMember, type MemberDatabase} from './asMember';
import {AYSE, BORA, OPERATOR} from './members';

const write = 'insert into support_chat (user_id, body) values ($1, $2)';
const answer = 'select admin_send_support($1, $2)';
const markRead = `with marked as (update support_chat set read_at = now() where read_at is null returning id, body)
  select body from marked order by id`;
const unreadOf = async (db: MemberDatabase, member: string) => {
  await db.as(member);
  return db.query('select title, body, link from notifications where read_at is null');
};

test('a suspended member and the operators write to each other, and each side marks only what the other wrote', () =>
  asMember(AYSE, async db => {
    await db.query('insert into blocks (blocker_id, blocked_id) values ($1, $2)', [AYSE, OPERATOR]);
    await db.as(OPERATOR);
    await db.query("select admin_ban($1, 7, 'Üç maça gelmedi.')", [AYSE]);
    await db.query('delete from notifications');

    await db.as(AYSE);
    await db.query(write, [AYSE, 'Merhaba']);
    await db.query(write, [AYSE, 'Neden?']);
    expect(await unreadOf(db, OPERATOR)).toEqual([
      {title: 'Ayşe Ak desteğe yazdı', body: 'Neden?', link: '/admin/support'},
    ]);
    expect(await db.query(markRead)).toEqual([{body: 'Merhaba'}, {body: 'Neden?'}]);
    await db.query(answer, [AYSE, ' Üç kez gelmedin. ']);
    expect(await db.query(markRead)).toEqual([]);

    expect(await unreadOf(db, AYSE)).toEqual([
      {title: 'PELTO SUPPORT sana yazdı', body: 'Üç kez gelmedin.', link: '/messages/support'},
    ]);
    expect(await db.query(markRead)).toEqual([{body: 'Üç kez gelmedin.'}]);
    expect(await unreadOf(db, AYSE)).toEqual([]);
  }));

test('nobody forges an answer, changes a text, or reaches the thread of another member', () =>
  asMember(AYSE, async db => {
    const forge = 'insert into support_chat (user_id, body, from_admin) values ($1, $2, true)';
    await db.query(write, [AYSE, 'Merhaba']);
    expect(await db.refusal(forge, [AYSE, 'Banın kalktı.'])).toMatch('permission denied');
    expect(await db.refusal("update support_chat set body = 'x'")).toMatch('permission denied');
    expect(await db.refusal(write, [BORA, 'x'])).toMatch('row-level security');
    expect(await db.refusal(answer, [AYSE, 'x'])).toMatch('sadece yöneticilere');
    await db.as(BORA);
    expect(await db.query('select * from support_chat')).toEqual([]);
    await db.as(OPERATOR);
    expect(await db.refusal(answer, [AYSE, ' \n '])).toMatch('Mesaj 1-2000 karakter');
    expect(await db.refusal(answer, ['00000000-0000-4000-8000-000000000000', 'x'])).toMatch('Üye bulunamadı');
  }));

test('a report reaches the operators, who close it; its sender never sees it again', () =>
  asMember(AYSE, async db => {
    const report = "insert into support_messages (user_id, category, body) values ($1, 'hata', 'Harita açılmıyor.')";
    await db.query(report, [AYSE]);
    expect(await db.refusal(report, [BORA])).toMatch('row-level security');
    expect(await db.query('select * from support_messages')).toEqual([]);
    expect(await unreadOf(db, OPERATOR)).toContainEqual({
      title: 'Ayşe Ak geri bildirim gönderdi',
      body: 'Harita açılmıyor.',
      link: '/admin-reports',
    });
    expect(await db.query("update support_messages set status = 'closed' returning status")).toEqual([
      {status: 'closed'},
    ]);
  }));
