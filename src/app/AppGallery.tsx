import { cardPieces } from '@/cards/gallery/pieces';
import { Gallery } from '@/ui/gallery/Gallery';
import { votingPieces } from '@/voting/gallery/pieces';

const pieces = [
  // One line for each feature with pieces. They are loaded only with the gallery.
  ...cardPieces,
  ...votingPieces,
];

export default function AppGallery() {
  return <Gallery pieces={pieces} />;
}
