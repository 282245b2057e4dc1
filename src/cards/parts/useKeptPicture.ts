import { useEffect, useState } from 'react';

import { whileWanted } from '@/core/values/lateAnswers';

type Source = { uri: string };

/**
 * The first source that `find` returns for a picture. It stays, even if `address` changes. So if a
 * view may get another card, give the view that card's id as its `key`: then it starts anew.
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
