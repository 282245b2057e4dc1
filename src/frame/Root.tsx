import { StyleSheet, Text, View } from 'react-native';

/** The first thing that a viewer sees. */
export function Root() {
  return (
    <View style={styles.root}>
      <Text style={styles.title}>Kvintora</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  root: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#0E1340' },
  title: { fontFamily: 'Kanto-Black', fontSize: 40, color: '#F4F6F8' },
});
