/** In Turkish capitals: "istanbul" is "İSTANBUL". The system's own way takes a phone a millisecond for each text. */
export const upper = (text: string): string => text.replaceAll('i', 'İ').toUpperCase();
