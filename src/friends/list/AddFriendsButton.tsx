/*
 * Draws the button at the top of the friends list. A press dispatches `openOverlay` with the
 * search for people as an element, so the search opens over the profile and the list stays where
 * it is.
 */
import { openOverlay } from '@/core/life/lifeActions';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import type { ProfileColors } from '@/ui/colorStyles';
import { AddButton } from '../parts/AddButton';
import { FriendsSearchView } from '../search/FriendsSearchView';

export function AddFriendsButton({ colors }: { colors: ProfileColors }) {
  const t = useTexts('profile.friends');
  const dispatch = useDispatch();
  const openSearch = () =>
    dispatch(openOverlay(<FriendsSearchView overlayCloseButton={false} overlayIsModal={false} />));
  const label = t('add_friends', 'Lägg till vänner');
  return <AddButton label={label} onPress={openSearch} colors={colors} />;
}
