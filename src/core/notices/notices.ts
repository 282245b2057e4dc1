import { DEFAULTS } from '../settings/defaults';
import { action } from '../store/actions';
import { rnd } from '../values/numbers';

export const WARNING = 'warning';
export const NOTICE = 'notice';
export const TROPHY = 'trophy';
export const RANK = 'rank';

export interface Notice {
  /** A random number. If two banners happen to get the same one, they close together. */
  id: number;
  canDissmiss: boolean;
  type: typeof WARNING | typeof NOTICE | typeof TROPHY | typeof RANK;
  /**
   * The text of the banner. For a trophy or a rank it is the same as `type`, because those banners
   * make their texts themselves.
   */
  mess: string;
  /** Seconds until it closes by itself. */
  timed: number | false;
  /** "app://" and a path of the app. */
  link: string | false;
  /** 1 is the most important. */
  prio: 1 | 2 | 3;
  rank?: number;
  /** Code of a trophy. */
  tID?: number;
}

const { noticeDel6, noticeDel10 } = DEFAULTS.timed;

export const noticeAdded = action<Notice>('addNotice');

const add = (notice: Omit<Notice, 'id' | 'canDissmiss'>) =>
  noticeAdded({ id: rnd(0, 7887), canDissmiss: true, ...notice });

interface Words {
  body: string;
  link?: string;
}

export const addWarning = ({ body, link, timed }: Words & { timed?: boolean }) =>
  add({
    type: WARNING,
    mess: body,
    timed: timed ? noticeDel10 : false,
    link: link || false,
    prio: 1,
  });

export const addNotice = ({ body, link }: Words) =>
  add({ type: NOTICE, mess: body, timed: noticeDel10, link: link || 'app://vote', prio: 3 });

export const addNewFriendRequestNotification = ({ body }: { body: string }) =>
  add({ type: NOTICE, mess: body, timed: noticeDel6, link: 'app://account', prio: 3 });

export const addTrophy = ({ tID }: { tID: number }) =>
  add({
    type: TROPHY,
    tID,
    mess: TROPHY,
    timed: noticeDel6,
    link: 'app://account/Trophies',
    prio: 2,
  });

export const addRank = ({ rank = 0 }: { rank?: number }) =>
  add({
    type: RANK,
    rank,
    mess: RANK,
    timed: noticeDel10,
    link: 'app://account/rewards/true',
    prio: 2,
  });

export const dismissNotice = action<Notice['id']>('dismissNotice');
export const removeAllWarnings = action('removeAllWarnings');
export const clearAllNotices = action('clearAllNotices');
