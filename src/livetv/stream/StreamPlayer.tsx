import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel, useDimensions } from '@/core/deviceMetrics';
import { useAnotherTry } from '@/core/life/tries';
import { useTexts } from '@/core/texts/texts';
import { Image } from '@/ui/pictures/Image';
import { H2 } from '@/ui/text/textStyles';
import type { LiveBlogChat } from '../state/lrChatSlice';
import { BumperVideo } from './BumperVideo';
import { Programme } from './Programme';
import { TitleBanner, type BannerRoom } from './TitleBanner';
import { useChannel } from './useChannel';

/** The schedule gives the size of the channel's logo for a video of this width. */
const FULL_WIDTH = 1920;

interface Props {
  muted: boolean;
  onSoundRefused: () => void;
  /** The frame's width divided by the window's width. The logo and the banners shrink with it. */
  size: number;
  bannerRoom: BannerRoom;
  /** Called when a programme with a live blog begins. */
  openChatWithActiveLrChat?: (chat: LiveBlogChat) => void;
}

const Notice = ({ children }: { children: string }) => (
  <View style={styles.notice}>
    <H2 white>{children}</H2>
  </View>
);

function Stream({
  muted,
  size,
  bannerRoom,
  onSoundRefused,
  ...told
}: Props & { onStopped: () => void }) {
  const t = useTexts('kvinto_tv.general');
  const scale = useDimensions().width * size;
  const { turn, item, hasBumper, logo, banner, awaited, isEmpty, ...notices } = useChannel(
    told.onStopped,
  );
  // After an error, a player doesn't start again by itself. So each new try mounts a new player.
  const { tries, onFailure } = useAnotherTry();

  const offerChat = useEffectEvent((chat: LiveBlogChat) => told.openChatWithActiveLrChat?.(chat));
  useEffect(() => {
    if (item?.lrId && item.title) offerChat({ stream: item.lrId, name: item.title });
  }, [item]);

  const isClear = !!item?.videoId && !hasBumper && !awaited;
  const logoSize = logo && {
    width: (scale * logo.w) / FULL_WIDTH,
    height: (scale * logo.h) / FULL_WIDTH,
  };
  return (
    <>
      {!!item?.videoId && (
        <Programme
          key={`programme ${turn} ${tries}`}
          item={item}
          videoId={item.videoId}
          isSilent={muted || hasBumper}
          onSoundRefused={onSoundRefused}
          onError={onFailure}
          {...notices}
        />
      )}
      {hasBumper && (
        <BumperVideo key={`bumper ${turn}`} isMuted={muted} onSoundRefused={onSoundRefused} />
      )}
      {isEmpty && (
        <Notice>
          {t('no_breadcast', 'Det finns ingenting att se just nu.\nVälkommen tillbaka senare.')}
        </Notice>
      )}
      {!!awaited && !hasBumper && (
        <Notice>{`${t('start_soon', 'Snart börjar sändingen')}\n${awaited}`}</Notice>
      )}
      {isClear && logo && (
        <View testID="tv-logo" style={[styles.logo, logoSize]}>
          <Image source={logo.f} contentFit="contain" style={StyleSheet.absoluteFill} />
        </View>
      )}
      {isClear && banner && (
        <TitleBanner key={banner.kind} {...banner} scale={scale} room={bannerRoom} />
      )}
    </>
  );
}

/**
 * Plays the channel by its schedule, as long as this component is mounted. When a screen or the
 * live TV opens, the app stops all players. But the channel must go on, so a new `Stream` then
 * replaces the stopped one.
 */
export function StreamPlayer(props: Props) {
  const [opening, setOpening] = useState(0);
  return <Stream key={opening} {...props} onStopped={() => setOpening(opening + 1)} />;
}

const styles = StyleSheet.create({
  notice: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    padding: 10,
    backgroundColor: 'black',
  },
  logo: { position: 'absolute', top: rel(10), left: rel(10) },
});
