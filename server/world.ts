import { seededGroups, type Group } from './services/groups/records';
import { PublishedFiles } from './contest/publishedFiles';
import { OneTimeCodes } from './contest/oneTimeCodes';
import { Outbox, type Message } from './contest/outbox';
import { seededFiles } from './services/static/files';
import { seededShow } from './contest/seededShow';
import { seededViewers } from './contest/seededViewers';
import type { Show } from './contest/show';
import type { Viewers } from './contest/viewers';
import { Subscriptions } from './graphql/subscriptions';
import type { JsonRecord } from './wire/json';
import { PlannedFailures } from './wire/plannedFailures';
import { RequestLog } from './wire/requestLog';
import { Tokens } from './wire/tokens';

/** Everything that one running backend knows. A reset replaces what the seed describes. */
export class World {
  readonly log = new RequestLog();
  readonly failures = new PlannedFailures();
  readonly tokens = new Tokens();
  readonly subscriptions = new Subscriptions((token) => this.tokens.holder(token) !== null);
  readonly outbox: Outbox;
  readonly codes: OneTimeCodes;
  viewers!: Viewers;
  files!: PublishedFiles;
  show!: Show;
  groups!: Group[];
  /** What viewers have done, newest first. */
  posts: ({ userId: string } & JsonRecord)[] = [];
  /** Members of the state file that a director has set by hand. */
  stateExtras: JsonRecord = {};

  constructor(onSent?: (message: Message) => void) {
    this.outbox = new Outbox(onSent);
    this.codes = new OneTimeCodes(this.outbox);
    this.reset();
  }

  reset() {
    this.log.clear();
    this.failures.clear();
    this.outbox.clear();
    this.codes.clear();
    this.viewers = seededViewers();
    this.files = new PublishedFiles(seededFiles());
    this.show = seededShow(this);
    this.groups = seededGroups();
    this.posts = [];
    this.stateExtras = {};
    // The seed's viewers stay signed in on their devices.
    this.tokens.keepFor((userId) => Boolean(this.viewers.find(userId)));
    this.subscriptions.endRefused();
  }
}
