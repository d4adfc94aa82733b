import {backend, newClient} from '../testClient';

const PASSWORD = '481620';
let members = 0;

/** An address and a username that no one has. */
function newcomer() {
  const username = `uye${Date.now().toString(36)}${members++}`;
  const data = {full_name: 'Yeni Üye', username, age: 30, city: 'İzmir', district: 'Bornova', pin_set: true};
  return {email: `${username}@example.com`, password: PASSWORD, options: {data}};
}

interface Mail {
  subject: string;
  link: string;
}

async function mailsTo(email: string): Promise<Mail[]> {
  return (await fetch(`${backend.url}/mailbox/messages.json?to=${email}`)).json() as Promise<Mail[]>;
}

/** Opens a link as a browser does, and gives where it leads and what stands after "#". */
async function follow(link: string) {
  const response = await fetch(link, {redirect: 'manual'});
  const [address, fragment] = (response.headers.get('location') ?? '').split('#');
  return {address, ...Object.fromEntries(new URLSearchParams(fragment))} as Record<string, string>;
}

/** A member who signed up, confirmed and signed in. */
async function member() {
  const client = newClient();
  const {email, password, options} = newcomer();
  await client.auth.signUp({email, password, options});
  const [mail] = await mailsTo(email);
  await follow(mail?.link as string);
  const {data, error} = await client.auth.signInWithPassword({email, password});
  if (!data.session) throw error;
  return {client, email, id: data.user.id, session: data.session};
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

  const [mail] = await mailsTo(email);
  expect(mail?.subject).toBe('E-posta adresini doğrula');
  const landed = await follow(mail?.link as string);
  expect(landed).toMatchObject({address: `${backend.url}/dogrula/?confirmed=1`, type: 'signup'});
  expect(await follow(mail?.link as string)).toMatchObject({error_code: 'otp_expired'});

  const signedIn = await auth.signInWithPassword({email, password});
  expect(signedIn.data.user).toMatchObject({id: signedUp.data.user?.id, user_metadata: options.data});
  const refreshed = await auth.refreshSession();
  expect(refreshed.data.session?.refresh_token).not.toBe(signedIn.data.session?.refresh_token);
  expect((await auth.getUser()).data.user?.email).toBe(email);
  const token = refreshed.data.session?.access_token;
  expect(await auth.signOut()).toEqual({error: null});
  expect((await auth.getUser(token)).error?.name).toBe('AuthSessionMissingError');
});
