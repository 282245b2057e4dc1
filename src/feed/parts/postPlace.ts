/*
 * Tells components where their post is shown, "start" unless a provider says otherwise.
 */
import { createContext } from 'react';

import type { PostPlace } from '../state/responses';

export const PostPlaceContext = createContext<PostPlace>('start');
