const format = new Intl.NumberFormat('tr-TR');

/** "12.345", or a dash for what could not be read (yet). */
export const grouped = (figure: number | null): string => (figure === null ? '–' : format.format(figure));
