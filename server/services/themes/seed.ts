/** Colours of the profile themes, from top to bottom: northern lights, candyfloss, sunset. */
export const profileThemes = [
  { theme: '1', colors: ['#3BE8B0', '#2A1A8F'] },
  { theme: '2', colors: ['#FFC2E6', '#8C6BFF'] },
  { theme: '3', colors: ['#FFD36B', '#C7247A'] },
] as const;
