import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ChatBadge } from './chatBadge/ChatBadge';
import { CheckIns } from './checkIn/CheckIns';
import { Connection } from './connection/Connection';
import { cutOff } from './cutOff';
import { Foreground } from './Foreground';
import { Navigation } from './navigation/Navigation';
import { Overlay } from './overlay/Overlay';
import { RealTimeHandlers } from './realtime/RealTimeHandlers';
import { RoutesView } from './routes/RoutesView';
import { ChatOverlay } from './routes/screens';

/** The frame of a signed-in user's app; what stands later lies above. */
export function Container({ children }: { children: ReactNode }) {
  return (
    <View style={[styles.screen, cutOff]}>
      <RoutesView />
      <Navigation />
      <ChatBadge />
      <ChatOverlay />
      {children}
      <Overlay />
      <RealTimeHandlers />
      <Foreground />
      <Connection />
      <CheckIns />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
});
