/** As hours and days are written: "05". */
export const twoDigits = (figure: number): string => String(figure).padStart(2, '0');
