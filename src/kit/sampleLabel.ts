/** Stands before the texts of sample content, which the app shows when there is no backend. */
export const SAMPLE_LABEL = 'ÖRNEK ';
