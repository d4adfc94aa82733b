import {webAddress} from './openExternal';

test.each([
  ['https://site.example/a', 'https://site.example/a'],
  ['HTTP://site.example', 'HTTP://site.example'],
  ['site.example/a', 'https://site.example/a'],
  ['javascript:alert(1)//https://', 'https://javascript:alert(1)//https://'],
  ['pelto://reset-password#access_token=x', 'https://pelto://reset-password#access_token=x'],
])('%s opens as %s', (typed, address) => expect(webAddress(typed)).toBe(address));
