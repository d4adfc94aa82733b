import pg from 'pg';
import {signToken} from '../callers';
import {backend, newClient, newcomer, newMember, tokenSecret} from '../testClient';

interface Mail {
  subject: string;
  link: string;
}

/** The newest first. */
async function mailsTo(email: string): Promise<Mail[]> {
  return (await fetch(`${backend.url}/mailbox/messages.json?to=${email}`)).json() as Promise<Mail[]>;
}

/** Opens a link as a browser does, and gives where it leads and what stands after "#". */
async function follow(link = '') {
  const response = await fetch(link, {redirect: 'manual'});
  const [address, fragment] = (response.headers.get('location') ?? '').split('#');
  return {address, ...Object.fromEntries(new URLSearchParams(fragment))} as Record<string, string>;
}

/** Lets time pass for what the database remembers. */
async function database(sql: string, values: unknown[]) {
  const client = new pg.Client(backend.database);
  await client.connect();
  await client.query(sql, values);
  await client.end();
}

test('a newcomer signs up, confirms, signs in, refreshes and signs out', async () => {
  const {email, password, options} = newcomer();
  const {auth} = newClient();
  const signedUp = await auth.signUp({
    email: ` ${email.toUpperCase()}`,
    password,
    options: {...options, emailRedirectTo: 'https://pelto.example/dogrula/?confirmed=1'},
  });
  expect(signedUp).toMatchObject({error: null, data: {session: null, user: {email, user_metadata: {pin_set: true}}}});
  expect(signedUp.data.user?.identities).toHaveLength(1);
  expect((await auth.signInWithPassword({email, password})).error?.message).toBe('Email not confirmed');

  await auth.resend({type: 'signup', email, options: {emailRedirectTo: 'https://pelto.example/dogrula/?confirmed=1'}});
  const [mail, earlier] = await mailsTo(email);
  expect(await follow(earlier?.link)).toMatchObject({error_code: 'otp_expired'});
  expect(mail?.subject).toBe('E-posta adresini doğrula');
  const landed = await follow(mail?.link);
  expect(landed).toMatchObject({address: `${backend.url}/dogrula/?confirmed=1`, type: 'signup'});
  expect(await follow(mail?.link)).toMatchObject({error_code: 'otp_expired'});

  const signedIn = await auth.signInWithPassword({email, password});
  expect(signedIn.data.user).toMatchObject({id: signedUp.data.user?.id, user_metadata: options.data});
  const refreshed = await auth.refreshSession();
  expect(refreshed.data.session?.refresh_token).not.toBe(signedIn.data.session?.refresh_token);
  expect((await auth.getUser()).data.user?.email).toBe(email);
  expect(await auth.signOut()).toEqual({error: null});
  expect((await auth.getUser(refreshed.data.session?.access_token)).error?.name).toBe('AuthSessionMissingError');
});

test('a sign-up that cannot be is refused in the words that the app knows', async () => {
  const known = await newMember();
  const {auth} = newClient();
  const attempt = async (changes: {email?: string; password?: string; data?: object}) => {
    const {options, ...account} = newcomer();
    const {data, error} = await auth.signUp({
      ...account,
      ...changes,
      options: {data: {...options.data, ...changes.data}},
    });
    return error?.message ?? data.user?.identities;
  };
  expect(await attempt({email: known.email})).toEqual([]);
  expect(await attempt({password: '12345'})).toBe('Password should be at least 6 characters.');
  expect(await attempt({password: 'ş'.repeat(37)})).toBe('Password cannot be longer than 72 characters');
  expect(await attempt({email: 'kort@top'})).toBe('Unable to validate email address: invalid format');
});

test('a taken username fails the sign-up as a whole', async () => {
  const {email, password} = newcomer();
  const {auth} = newClient();
  const {error} = await auth.signUp({email, password, options: {data: {username: 'bora'}}});
  expect(error?.message).toBe('Database error saving new user');
  expect(await mailsTo(email)).toEqual([]);
  expect((await auth.signInWithPassword({email, password})).error?.message).toBe('Invalid login credentials');
});

test('a forgotten password is replaced through the newest mail, once', async () => {
  const {client, email, password} = await newMember();
  const phone = newClient();
  const ask = () => phone.auth.resetPasswordForEmail(email, {redirectTo: 'pelto://reset-password'});
  await ask();
  await ask();
  const [newest, older] = await mailsTo(email);
  expect(await follow(older?.link)).toMatchObject({error_code: 'otp_expired'});
  const {address, type, access_token = '', refresh_token = ''} = await follow(newest?.link);
  expect([address, type]).toEqual(['pelto://reset-password', 'recovery']);
  expect(await follow(newest?.link)).toMatchObject({error_code: 'otp_expired'});

  await phone.auth.setSession({access_token, refresh_token});
  const change = async (next: string) =>
    (await phone.auth.updateUser({password: next, data: {pin_set: true, level: null}})).error?.message;
  expect(await change(password)).toBe('New password should be different from the old password.');
  expect(await change('1')).toMatch('Password should');
  expect(await change('739182')).toBeUndefined();
  expect((await phone.auth.getUser()).data.user?.user_metadata).toMatchObject({pin_set: true, full_name: 'Yeni Üye'});
  // whoever was signed in with the old password is out
  expect((await client.auth.refreshSession()).error?.message).toMatch('Invalid Refresh Token');
  expect((await client.auth.signInWithPassword({email, password})).error?.message).toBe('Invalid login credentials');

  await ask();
  await database("update auth.users set recovery_sent_at = now() - interval '61 minutes' where email = $1", [email]);
  expect(await follow((await mailsTo(email))[0]?.link)).toMatchObject({error_code: 'otp_expired'});
});

test('a link leads nowhere but to the app and its site', async () => {
  const home = `${backend.url}/`;
  for (const [wanted, address] of [
    ['https://evil.example/', home],
    [`${backend.url}@evil.example/`, home],
    ['https://pelto.example.evil.example/', home],
    ['https://pelto.example//evil.example', `${backend.url}//evil.example`],
    ['pelto://reset-password/../x', home],
    ['javascript:alert(1)', home],
    [`${backend.url}/reset-password`, `${backend.url}/reset-password`],
  ] as const) {
    const query = new URLSearchParams({type: 'recovery', token: 'x', redirect_to: wanted});
    expect(await follow(`${backend.url}/auth/v1/verify?${query}`)).toMatchObject({address, error: 'access_denied'});
  }
});

test('two tabs may exchange the same refresh token; one that returns later ends the session', async () => {
  const {client, session} = await newMember();
  const exchange = (refresh_token = '') => newClient().auth.refreshSession({refresh_token});
  const [first, second] = await Promise.all([exchange(session.refresh_token), exchange(session.refresh_token)]);
  const next = first.data.session?.refresh_token;
  expect(second.data.session?.refresh_token).toBe(next);
  const newest = (await exchange(next)).data.session?.refresh_token;
  expect((await exchange(session.refresh_token)).data.session?.refresh_token).toBe(newest);

  await database("update auth.refresh_tokens set updated_at = now() - interval '11 seconds' where user_id = $1", [
    session.user.id,
  ]);
  expect((await exchange(session.refresh_token)).error?.message).toBe('Invalid Refresh Token: Already Used');
  expect((await exchange(newest)).error?.message).toBe('Invalid Refresh Token: Refresh Token Not Found');
  expect((await client.auth.getUser()).error?.name).toBe('AuthSessionMissingError');
});

test('signing out ends this session, the others or all', async () => {
  const {client, email, password} = await newMember();
  const signIn = async () => {
    const device = newClient();
    await device.auth.signInWithPassword({email, password});
    return device;
  };
  const [phone, tablet, computer] = [await signIn(), await signIn(), await signIn()];
  const signedIn = async () =>
    Promise.all([client, phone, tablet, computer].map(async device => !!(await device.auth.getUser()).data.user));
  await computer.auth.signOut({scope: 'local'});
  expect(await signedIn()).toEqual([true, true, true, false]);
  await tablet.auth.signOut({scope: 'others'});
  expect(await signedIn()).toEqual([false, false, true, false]);
});

test('a forged, expired or foreign token opens nothing', async () => {
  const {session, id} = await newMember();
  const [header, payload, signature] = session.access_token.split('.') as [string, string, string];
  const claims = JSON.parse(Buffer.from(payload, 'base64url').toString());
  const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
  const tokens = {
    unsigned: `${encode({alg: 'none'})}.${payload}.`,
    changed: `${header}.${encode({...claims, sub: '00000000-0000-4000-8000-00000000000a'})}.${signature}`,
    foreign: signToken(claims, 'another secret'),
    expired: signToken({...claims, exp: Date.now() / 1000 - 1}, tokenSecret),
    withoutSession: signToken({...claims, session_id: undefined}, tokenSecret),
    promoted: signToken({...claims, role: 'service_role'}, tokenSecret),
  };
  for (const token of Object.values(tokens)) expect((await newClient().auth.getUser(token)).data.user).toBeNull();
  expect((await newClient().auth.getUser(session.access_token)).data.user?.id).toBe(id);
  // the key that every app carries makes and removes no accounts
  const {error} = await newClient().auth.admin.deleteUser(id);
  expect(error?.message).toBe('User not allowed');
});

test('guessing a password and flooding an inbox are stopped, for that account alone', async () => {
  const [victim, other] = [await newMember(), await newMember()];
  const guess = async () =>
    (await newClient().auth.signInWithPassword({email: victim.email, password: '000000'})).error?.message;
  const guesses = await Promise.all(Array.from({length: 25}, guess));
  expect(guesses.filter(message => message === 'Invalid login credentials')).toHaveLength(20);
  expect(await guess()).toMatch('rate limit');
  expect((await newClient().auth.signInWithPassword(other)).error).toBeNull();

  const ask = async () => (await newClient().auth.resetPasswordForEmail(victim.email)).error?.message;
  for (let mail = 0; mail < 10; mail++) expect(await ask()).toBeUndefined();
  expect(await ask()).toMatch('rate limit');
});

test.each([
  ['POST', '/signup', '{"email": '],
  ['POST', '/signup', '[]'],
  ['POST', '/signup', 'null'],
  ['POST', '/signup', {email: ['a@example.com'], password: {}}],
  ['POST', '/signup', {email: 'a@example.com', password: '481620', data: 'x'}],
  ['POST', '/token?grant_type=password', {email: 'a\0@example.com', password: '\0\0\0\0\0\0'}],
  ['POST', '/token?grant_type=constructor', {}],
  ['POST', '/token?grant_type=refresh_token', {refresh_token: 5}],
  ['PUT', '/user', {data: {}}],
  ['POST', '/logout?scope=constructor', {}],
  ['GET', '/constructor', undefined],
])('%s %s with %j is refused with a message', async (method, path, body) => {
  const response = await fetch(`${backend.url}/auth/v1${path}`, {
    method,
    headers: {apikey: backend.publishableKey},
    body: typeof body === 'string' ? body : JSON.stringify(body),
  });
  expect(response.status).toBeGreaterThanOrEqual(400);
  expect(response.status).toBeLessThan(500);
  expect(await response.json()).toMatchObject({code: response.status, msg: expect.any(String)});
});
