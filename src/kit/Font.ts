/** Every style names one of these as its `fontFamily` and never a weight: each weight is a family of its own. */
export const Font = {
  regular: 'Outfit_400Regular',
  medium: 'Outfit_500Medium',
  semibold: 'Outfit_600SemiBold',
  bold: 'Outfit_700Bold',
  extrabold: 'Outfit_800ExtraBold',
  black: 'Outfit_900Black',
  /** League Spartan, for titles and large figures. */
  display: 'LeagueSpartan_800ExtraBold',
  displayBlack: 'LeagueSpartan_900Black',
} as const;

/**
 * For words in League Spartan that have a `lineHeight`: the dots of İ, Ö and Ü stand out above the line, and Android cuts off
 * what stands out of a text.
 */
export const dotRoom = {paddingTop: 6, marginTop: -6};
