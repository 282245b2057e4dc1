import { openOverlay } from '@/core/lifeActions';
import { MinorView } from './MinorView';

/** For whatever a child may not use yet: asks for a guardian's approval instead. */
export const openMinorView = () =>
  openOverlay(
    <MinorView overlayCloseButton={false} overlayStyle={{ backgroundColor: 'transparent' }} />,
  );
