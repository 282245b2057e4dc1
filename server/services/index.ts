import { graphql } from '../graphql/service';
import type { Service } from '../service';
import { account } from './account/service';
import { announcements } from './announcements/service';
import { avatars } from './avatars/service';
import { cards } from './cards/service';
import { chat } from './chat/service';
import { feed } from './feed/service';
import { friends } from './friends/service';
import { groups } from './groups/service';
import { i18n } from './i18n/service';
import { images } from './images/service';
import { liveblog } from './liveblog/service';
import { login } from './login/service';
import { palvo } from './palvo/service';
import { prediction } from './prediction/service';
import { probe } from './probe/service';
import { quiz } from './quiz/service';
import { schedule } from './schedule/service';
import { staticFiles } from './static/service';
import { survey } from './survey/service';
import { tavo } from './tavo/service';
import { themes } from './themes/service';
import { trophies } from './trophies/service';
import { video } from './video/service';
import { vote } from './vote/service';

/** Every service, in alphabetical order. If two answer the same call, the first one does it. */
export const services: Service[] = [
  account,
  announcements,
  avatars,
  cards,
  chat,
  feed,
  friends,
  graphql,
  groups,
  i18n,
  images,
  liveblog,
  login,
  palvo,
  prediction,
  probe,
  quiz,
  schedule,
  staticFiles,
  survey,
  tavo,
  themes,
  trophies,
  video,
  vote,
];
