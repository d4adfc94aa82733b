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
