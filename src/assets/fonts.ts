/** Face name -> font file. Each face is a family of its own: never add a `fontWeight` to one. */
export const fonts: Record<string, number> = {
  'Kanto-Regular': require('@expo-google-fonts/figtree/400Regular/Figtree_400Regular.ttf'),
  'Kanto-SemiBold': require('@expo-google-fonts/figtree/600SemiBold/Figtree_600SemiBold.ttf'),
  'Kanto-Bold': require('@expo-google-fonts/figtree/700Bold/Figtree_700Bold.ttf'),
  'Kanto-Black': require('@expo-google-fonts/figtree/900Black/Figtree_900Black.ttf'),
  icomoon: require('./made/icomoon.ttf'),
};
