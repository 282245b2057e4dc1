import { useEffect, useState } from 'react';

import { whileWanted } from '@/core/values/lateAnswers';

type Source = { uri: string };

/**
 * The first source that `find` returns stays, even if `address` changes. So a view that may get
 * another card needs that card's id as its `key`.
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
