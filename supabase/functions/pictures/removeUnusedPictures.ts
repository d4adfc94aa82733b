interface UnusedPictures {
  bucket: string;
  names: string[];
}

/**
 * Deletes the pictures of deleted posts, past stories, failed attempts and accounts that left: what the schema's
 * unused_pictures names, through the file service, which takes the files away with their rows.
 */
export async function removeUnusedPictures(
  listUnused: () => Promise<UnusedPictures[]>,
  remove: (bucket: string, names: string[]) => Promise<unknown>,
): Promise<void> {
  for (const {bucket, names} of await listUnused()) await remove(bucket, names);
}
