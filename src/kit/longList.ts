/** What a list of many rows takes: few rows at a time and not too often, or a quick scroll stumbles. */
export const longList = {windowSize: 5, maxToRenderPerBatch: 5, updateCellsBatchingPeriod: 100};

/** The key of rows that are known by their place alone. */
export const byPlace = (_: unknown, index: number) => String(index);
