import { View } from 'react-native';

import { useAppSelector } from '@/core/store/useAppSelector';
import { BODY, chosenItem, type Worn } from '../state/avatar/avatarSelectors';
import { AvatarLayer } from './AvatarLayer';

const GREY = '#D0D6DC';

interface Props {
  worn: Worn[];
  size: number;
  /** Shows the items on a grey body. */
  onDummy?: boolean;
  /** Shows only the first drawing of each item, for a small picture of the item. */
  isBrief?: boolean;
}

/**
 * An item may have several drawings: hair, for example, is partly behind the head and partly in
 * front. So the drawings of all items are sorted together.
 */
export function AvatarDrawing({ worn, size, onDummy = false, isBrief = false }: Props) {
  const dummy = useAppSelector((state) => (onDummy ? chosenItem(state, BODY)?.layers[0] : null));
  const layers = [
    ...(dummy ? [{ asset: dummy, colour: GREY }] : []),
    ...worn.flatMap(({ item, colour }) =>
      (isBrief ? item.layers.slice(0, 1) : item.layers).map((asset) => ({ asset, colour })),
    ),
  ];
  if (!isBrief) layers.sort((one, other) => one.asset.zIndex - other.asset.zIndex);
  return (
    <View aria-hidden style={{ width: size, height: size, pointerEvents: 'none' }}>
      {layers.map(({ asset, colour }) => (
        <AvatarLayer
          key={`${asset.fileName} ${colour === GREY}`}
          asset={asset}
          colour={colour}
          size={size}
        />
      ))}
    </View>
  );
}
