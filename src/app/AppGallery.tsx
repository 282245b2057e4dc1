import { cardPieces } from '@/cards/gallery/pieces';
import { Gallery } from '@/ui/gallery/Gallery';
import { votingPieces } from '@/voting/gallery/pieces';

const pieces = [
  // One line for each feature that has something to show. All of it is fetched with the gallery.
  ...cardPieces,
  ...votingPieces,
];

export default function AppGallery() {
  return <Gallery pieces={pieces} />;
}
