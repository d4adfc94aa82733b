import {join} from 'node:path';
import {type BrowserContext, chromium} from '@playwright/test';
import {findBrowser} from '../../browser.ts';
import {buildApps} from './buildApps.ts';
import type {Context} from './measure.ts';
import {signedInPhone} from './signedInPhone.ts';

/** What the members' picture addresses show. */
const SAMPLES = join(import.meta.dirname, '../../../supabase/samples');
const PHOTO = 'posts/strings.jpg';
const PORTRAIT = 'avatars/portrait-01.jpg';

/** Uses the app on the phone of member 1 among 5,000, whose pictures all show. */
export async function onPhone<Result>(
  context: Context,
  use: (phone: BrowserContext) => Promise<Result>,
): Promise<Result> {
  await buildApps(context, 'web');
  const browser = await chromium.launch({executablePath: findBrowser()});
  try {
    const phone = await signedInPhone(browser, context.few);
    await phone.route('**/storage/v1/object/public/**', route =>
      route.fulfill({
        path: join(SAMPLES, /\/posts\//.test(route.request().url()) ? PHOTO : PORTRAIT),
      }),
    );
    return await use(phone);
  } finally {
    await browser.close();
  }
}
