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
  // In alphabetical order. They are merged key by key, so a feature may add to the texts of
  // another.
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

/** The app's texts in English, by the keys that the app uses. */
export const english = features.reduce(merge, {});
