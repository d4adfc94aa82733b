/** Distances between things and inside them. Pages have `lg` at their sides. */
export const space = {xs: 4, sm: 8, md: 12, lg: 16, xl: 24, xxl: 32} as const;
