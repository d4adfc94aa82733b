const format = new Intl.NumberFormat('tr-TR');

/** "12.345" */
export const grouped = (figure: number): string => format.format(figure);
