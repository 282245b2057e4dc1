import { useEffect, useState } from 'react';

import { whileWanted } from '@/core/values/lateAnswers';

type Source = { uri: string };

/**
 * The first source that `find` returns for a picture. The view keeps it, even if the picture
 * changes, so use the card as the view's key.
 */
export function useKeptPicture(
  find: (address?: string, sfv?: string) => Promise<Source | undefined>,
  address?: string,
  sfv?: string,
): Source | undefined {
  const [source, setSource] = useState<Source>();
  useEffect(() => {
    if (!source) return whileWanted(find(address, sfv), setSource);
  }, [find, address, sfv, source]);
  return source;
}
