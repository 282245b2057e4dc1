import { Gallery } from '@/ui/gallery/Gallery';
import { votingPieces } from '@/voting/gallery/pieces';

const pieces = [
  // One line for each feature that has something to show. All of it is fetched with the gallery.
  ...votingPieces,
];

export default function AppGallery() {
  return <Gallery pieces={pieces} />;
}
