import { merge, type JsonRecord } from '../../wire/json';
import { feed } from './feed';
import { cards } from './cards';
import { chat } from './chat';
import { frame } from './frame';
import { friends } from './friends';
import { groups } from './groups';
import { help } from './help';
import { lineup } from './lineup';
import { livetv } from './livetv';
import { messages } from './messages';
import { predictions } from './predictions';
import { quiz } from './quiz';
import { rewards } from './rewards';
import { settings } from './settings';
import { signin } from './signin';
import { voting } from './voting';

const features: JsonRecord[] = [
  // By the alphabet. They are merged key by key, so a feature may add to another's branch.
  cards,
  chat,
  feed,
  frame,
  friends,
  groups,
  help,
  lineup,
  livetv,
  messages,
  predictions,
  quiz,
  rewards,
  settings,
  signin,
  voting,
];

/** The app's Swedish texts in English, by the keys under which it looks them up. */
export const english = features.reduce(merge, {});
