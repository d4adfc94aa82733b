import {readAuthLink} from './authLink';

const tokens = 'access_token=a&refresh_token=r';
const session = {kind: 'session', tokens: {access_token: 'a', refresh_token: 'r'}, recovery: false};

test.each([
  [`pelto://reset-password#${tokens}&type=recovery`, {...session, recovery: true}],
  [`pelto://reset-password/?${tokens}`, session],
  [`pelto://reset-password?access_token=x&refresh_token=x#${tokens}`, session],
  [`https://pelto.example/dogrula/?confirmed=1#${tokens}&type=signup`, session],
  ['pelto://reset-password#access_token=a', null],
  [
    `pelto://reset-password#${tokens}&error=access_denied&error_description=Link+has+EXPIRED`,
    {kind: 'error', expired: true},
  ],
  ['pelto://reset-password#error=access_denied&error_code=otp_expired', {kind: 'error', expired: true}],
  ['pelto://reset-password#error=server_error', {kind: 'error', expired: false}],
  // Anybody can make these
  [`pelto://matches#${tokens}`, null],
  [`pelto://reset-password.evil.example#${tokens}`, null],
  [`https://evil.example/?to=pelto://reset-password#${tokens}`, null],
  [`https://pelto.example/ilan/?id=1#${tokens}`, null],
])('%s', (link, expected) => expect(readAuthLink(link)).toEqual(expected));
