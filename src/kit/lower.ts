/** In small Turkish letters: "IĞDIR" is "ığdır". Quick, as `upper` is. */
export const lower = (text: string): string => text.replaceAll('İ', 'i').replaceAll('I', 'ı').toLowerCase();
