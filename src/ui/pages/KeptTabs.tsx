import type { ComponentProps } from 'react';

import { TopTabs } from './TopTabs';
import { useKeptTab } from './useKeptTab';

interface Props extends Omit<ComponentProps<typeof TopTabs>, 'current' | 'onChange'> {
  /** The name of the tab to open at a new visit. If no tab has this name, the first one opens. */
  initial?: string;
}

/** The tabs of a page. When the viewer goes back to the page, the same tab is open as before. */
export const KeptTabs = ({ initial, ...props }: Props) => (
  <TopTabs {...props} {...useKeptTab(initial)} />
);
