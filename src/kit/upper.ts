/** In Turkish capitals: "istanbul" is "İSTANBUL". */
export const upper = (text: string): string => text.toLocaleUpperCase('tr');
