import type { ComponentProps } from 'react';

import { TopTabs } from './TopTabs';
import { useKeptTab } from './useKeptTab';

interface Props extends Omit<ComponentProps<typeof TopTabs>, 'current' | 'onChange'> {
  /** The name of the tab to open at a new visit. If there is none of that name, the first one opens. */
  initial?: string;
}

/** The tabs of a page. Going back to the page leads to the one that was open. */
export const KeptTabs = ({ initial, ...props }: Props) => (
  <TopTabs {...props} {...useKeptTab(initial)} />
);
