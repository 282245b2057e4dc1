/*
 * Chooses what stands at the end of a person's row from the friendship state, and from whether the
 * row is a search result. It only reports presses: `FriendItem` passes in the callbacks and keeps
 * track of what was pressed.
 */
import { useTexts } from '@/core/texts/texts';
import type { ProfileColors } from '@/ui/colorStyles';
import { P } from '@/ui/text/textStyles';
import { RoundControl } from './RoundControl';

interface Props {
  state?: string;
  /** Screen readers read it with each button. */
  name: string;
  isSearch: boolean;
  colors?: ProfileColors;
  onAdd?: () => void;
  onAccept: () => void;
  onDelete: () => void;
  onOpen: () => void;
}

/** The buttons at the end of a person's row. They depend on the friendship with the viewer. */
export function FriendControls(props: Props) {
  const { state, name, isSearch, colors, onAdd, onAccept, onDelete, onOpen } = props;
  const t = useTexts('profile.friends');

  // A sent request shows a text and has no button, so it can't be withdrawn from here.
  if (state === 'REQUEST_SENT') {
    return <P style={[WAITING, colors && { color: colors.tx }]}>{t('waiting', 'väntar')}</P>;
  }
  if (state === 'REQUEST_RECEIVED') {
    return (
      <>
        <RoundControl
          icon="cross"
          colors={colors}
          onPress={onDelete}
          aria-label={t('deny', 'Neka {{name}}', { name })}
        />
        <RoundControl
          icon="check-alt"
          look="accept"
          colors={colors}
          onPress={onAccept}
          aria-label={t('accept', 'Godkänn {{name}}', { name })}
        />
      </>
    );
  }
  // A search row can't be pressed itself, so its button removes the friend. In other lists the
  // button opens the profile, just as a press on the row does.
  if (state === 'FRIENDS') {
    return isSearch ? (
      <RoundControl
        icon="cross"
        colors={colors}
        onPress={onDelete}
        aria-label={t('remove', 'Ta bort {{name}}', { name })}
      />
    ) : (
      <RoundControl
        icon="angle-right"
        colors={colors}
        onPress={onOpen}
        aria-label={t('open', 'Visa {{name}}', { name })}
      />
    );
  }
  // What is left is no state, or one not named above, such as "REQUESTED". Without `onAdd`, as on
  // the viewer's own list, such a row ends in nothing.
  if (!onAdd) return null;
  return (
    <RoundControl
      icon={isSearch ? 'plus' : 'check-alt'}
      look="add"
      colors={colors}
      onPress={onAdd}
      aria-label={t('add', 'Lägg till {{name}}', { name })}
    />
  );
}

const WAITING = { fontSize: 14, lineHeight: 18, paddingHorizontal: 7 };
