/** The text that names a region in lists and stored settings: "Kadıköy, İstanbul". */
export const regionKey = ({district, city}: {district: string; city: string}) => `${district}, ${city}`;
