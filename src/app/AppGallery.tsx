import { cardPieces } from '@/cards/gallery/pieces';
import { Gallery } from '@/ui/gallery/Gallery';
import { votingPieces } from '@/voting/gallery/pieces';

const pieces = [
  // One line for each feature that shows its own controls in the gallery.
  ...cardPieces,
  ...votingPieces,
];

export default function AppGallery() {
  return <Gallery pieces={pieces} />;
}
