/*
 * Chooses the component that draws a row of the chat. `kind` also tells TypeScript which fields
 * the row has, and each kind in `Row` has its case, so no default is needed.
 */
import type { Row } from '../list/rows';
import { DaySeparator } from './DaySeparator';
import { Message, SenderLine } from './Message';
import { NoticeMessage } from './NoticeMessage';
import { ShareMessage } from './ShareMessage';

export function ChatItem({ row }: { row: Row }) {
  switch (row.kind) {
    case 'day':
      return <DaySeparator time={row.time} />;
    case 'sender':
      return <SenderLine memberId={row.memberId} />;
    case 'text':
      return <Message message={row.message} isSub={row.isSub} isLast={row.isLast} />;
    case 'announcement':
      return <NoticeMessage message={row.message} />;
    case 'share':
      return <ShareMessage message={row.message} />;
  }
}
