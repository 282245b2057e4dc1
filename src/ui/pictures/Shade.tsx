import { StyleSheet, View, type ViewStyle } from 'react-native';

/**
 * Makes its parent darker towards the lower edge, so that white text is readable on any picture.
 */
export const Shade = () => <View style={styles.shade} />;

const gradient = 'linear-gradient(to bottom, rgba(0, 0, 0, 0), rgba(0, 0, 0, 0.85))';

const styles = StyleSheet.create({
  shade: {
    ...StyleSheet.absoluteFill,
    // Phones know the style by the first name, browsers by the second.
    experimental_backgroundImage: gradient,
    ...({ backgroundImage: gradient } as ViewStyle),
  },
});
