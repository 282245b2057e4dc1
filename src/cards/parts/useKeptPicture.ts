import { useEffect, useState } from 'react';

import { whileWanted } from '@/core/values/lateAnswers';

type Source = { uri: string };

/** The first source that `find` gives for a picture. The view holds it for life: key it by its card. */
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
