import {readFileSync} from 'node:fs';
import {join} from 'node:path';
import {parse} from 'smol-toml';
import {APP_SHARE_URL} from '../src/backend/settings.ts';

/** What supabase/config.toml says, as far as the local backend follows it. */
export interface Settings {
  api: {schemas: string[]; max_rows: number};
  db: {seed: {sql_paths: string[]}};
  auth: {
    site_url: string;
    additional_redirect_urls: string[];
    /** Seconds that an access token lasts. */
    jwt_expiry: number;
    minimum_password_length: number;
    /** Seconds in which a refresh token that was already exchanged may come again. */
    refresh_token_reuse_interval: number;
    enable_signup: boolean;
    email: {
      enabled: boolean;
      enable_confirmations: boolean;
      /** Seconds that a link in a mail works. */
      otp_expiry: number;
      template: Record<'confirmation' | 'recovery', {subject: string; content_path: string}>;
    };
  };
  storage: {buckets: Record<string, BucketSettings>};
}

export interface BucketSettings {
  public: boolean;
  file_size_limit: string;
  allowed_mime_types: string[];
}

/** Paths in the settings are seen from here. */
export const supabaseFolder = join(import.meta.dirname, '..', 'supabase');
export const settings = parse(readFileSync(join(supabaseFolder, 'config.toml'), 'utf8')) as unknown as Settings;
settings.auth.site_url = APP_SHARE_URL; // the file leaves it to the environment

const units: Record<string, number> = {KiB: 1024, MiB: 1024 ** 2, GiB: 1024 ** 3};

/** "5MiB" in bytes. */
export const bytesOf = (size: string) => Number.parseFloat(size) * (units[size.replace(/[\d.\s]+/, '')] ?? 1);
