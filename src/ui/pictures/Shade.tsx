import { StyleSheet, View, type ViewStyle } from 'react-native';

/** Darkens its parent towards the lower edge, so that white text can be read on any picture. */
export const Shade = () => <View style={styles.shade} />;

const gradient = 'linear-gradient(to bottom, rgba(0, 0, 0, 0), rgba(0, 0, 0, 0.85))';

const styles = StyleSheet.create({
  shade: {
    ...StyleSheet.absoluteFill,
    // The phones' name for it, and the browser's.
    experimental_backgroundImage: gradient,
    ...({ backgroundImage: gradient } as ViewStyle),
  },
});
