/*
 * Draws the chat's announcements, each as a centred card. `NoticeMessage` makes the card, and
 * `Announced` fills it according to the message's type. What `content` holds depends on that type:
 * a sentence with a name, a new group name, an icon's number, or JSON about a watch party. `Line`
 * shows the translated sentences, whose tags and names `Markup` fills in.
 */
import { use } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import * as v from '@/core/shapes';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { parseMessage, trimString } from '@/feed/state/messageParsers';
import { baseColors } from '@/ui/colorStyles';
import { Markup } from '@/ui/text/Markup';
import type { MarkupTag } from '@/ui/text/parseMarkup';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { GroupIcon } from '../../parts/GroupIcon';
import type { ChatMessage } from '../../state/chat/chatSlice';
import { membershipOf } from '../../state/matchGroupMembers';
import { ProfilePic } from './ProfilePic';
import { ChatContext } from './surroundings';
import { useSender } from './useSender';

/**
 * `styles` is declared further down. That works because these functions read it only when a text
 * is drawn, after the whole module has run.
 */
const tags = {
  b: ({ content }: MarkupTag) => <B>{content}</B>,
  h1: ({ content }: MarkupTag) => <B style={styles.heading}>{content}</B>,
};

/**
 * Leaves `{{username}}` in the translated text. `Markup` puts the name there only after it has read
 * the tags, so that brackets in a name are plain text.
 */
const LATER = { username: '{{username}}' };

/**
 * A sentence without `{{username}}` needs no `username`. A missing or null name becomes an empty
 * text.
 */
function Line({ children, username }: { children: string; username?: string | null }) {
  return (
    <Text style={styles.text}>
      <Markup tags={tags} values={{ username: username ?? '' }}>
        {children}
      </Markup>
    </Text>
  );
}

/** The member's name: the text begins with it, in bold, as in "[b]Lo[/b] …". */
const nameIn = (text: string) => (text.includes('[b]') ? text.split('[/b]')[0].slice(3) : '');

/**
 * The content of a `PARTY` announcement: JSON in which each of the three texts may be missing.
 */
const party = v.json(
  v.object({ date: v.maybe(v.text), time: v.maybe(v.text), ending: v.maybe(v.text) }),
);

/**
 * The hooks all run before the `switch`, even where a type doesn't use their result, because React
 * needs the same hooks in the same order at each render.
 */
function Announced({ message }: { message: ChatMessage }) {
  const t = useTexts('chat.chat_feed');
  const { groupId } = use(ChatContext);
  const sender = useSender(message.memberId);
  const group = useAppSelector((state) => membershipOf(state, groupId)?.group);
  const text = trimString(parseMessage(message.content ?? '').text);

  // "ANNOUNCEMENT_PARTY" becomes "PARTY", and a type without the prefix stays as it is. A message
  // without a type ends in the default case.
  switch (message.messageType?.replace('ANNOUNCEMENT_', '')) {
    case 'JOINED_GROUP':
      return (
        <View style={styles.row}>
          <ProfilePic sender={sender} />
          <Line username={nameIn(text)}>
            {t('user_joined', '[B]{{username}}[/B] gick precis med i gruppen. VÄLKOMMEN!', LATER)}
          </Line>
        </View>
      );
    // The name is taken from the message's own text, so it doesn't depend on what `useSender`
    // finds for somebody who has left. "[b]Lo[/b] …" gives "Lo", and a text without "[b]" gives an
    // empty name.
    case 'LEFT_GROUP':
      return (
        <Line username={nameIn(text)}>
          {t('user_left', '[B]{{username}}[/B] lämnade precis gruppen.', LATER)}
        </Line>
      );
    // Here the whole text is the new name. It goes straight into `B`, not through `Markup`, so
    // brackets in it stay plain text.
    case 'NAME_CHANGE':
      return (
        <>
          <Line>{t('change_name', 'Gruppen har [B]bytt namn[/B] till')}</Line>
          <Text aria-hidden style={styles.drums}>
            🥁🥁🥁
          </Text>
          <B role="heading" style={[styles.text, styles.heading]}>
            {text}
          </B>
        </>
      );
    // The text is the icon's number: "7" gives 7. An empty text gives NaN, which becomes undefined
    // like 0 does, and `GroupIcon` then has only the group to go by.
    case 'ICON_CHANGE':
      return (
        <>
          <Line>{t('change_icon', 'Gruppen har [B]bytt ikon[/B]')}</Line>
          <View style={styles.icon}>
            <GroupIcon group={group} icon={parseInt(text, 10) || undefined} type="border" />
          </View>
          <Line>{t('nice', 'Snygg va?')}</Line>
        </>
      );
    // The content is JSON without a name, so this case takes the name from the sender.
    case 'PARTY': {
      // This reads the raw content, not `text`. If nothing can be read, all three are empty. A
      // date "12/5" with "20:00" and "22:00" shows "12/5" above "20:00-22:00". With only a start
      // it is "20:00-", and without both times the second line is empty.
      const { date = '', time = '', ending = '' } = v.tryRead(party, message.content) ?? {};
      return (
        <>
          <View style={[styles.row, styles.partyRow]}>
            <ProfilePic sender={sender} />
            <Line username={sender.username}>
              {t('user_party', '[B]{{username}}[/B] har skapat ett watchparty!', LATER)}
            </Line>
          </View>
          <View style={styles.box}>
            <GroupIcon group={group} size="small" type="border" />
            <View style={styles.rule} />
            <View>
              <B style={styles.caption}>{t('watchparty', 'watchparty')}</B>
              <B style={styles.when}>{`${date}\n${time || ending ? `${time}-${ending}` : ''}`}</B>
            </View>
          </View>
        </>
      );
    }
    default:
      return null;
  }
}

/** An announcement in the chat, such as that somebody has joined the group. */
export function NoticeMessage({ message }: { message: ChatMessage }) {
  return (
    <View style={styles.card} testID="announcement">
      <View style={styles.column}>
        <Announced message={message} />
      </View>
    </View>
  );
}

/**
 * Where two styles are combined, the later one wins: `partyRow` replaces the gap of `row`, and
 * `heading` the letter size and line height of `text`.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', paddingHorizontal: 20, paddingBottom: 10 },
  column: { width: '80%', alignItems: 'center', paddingVertical: 20 },
  row: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: rel(20) },
  partyRow: { gap: 30, marginVertical: rel(10) },
  text: {
    flexShrink: 1,
    maxWidth: '100%',
    fontSize: rel(16),
    lineHeight: rel(18),
    textAlign: 'center',
    color: baseColors.black,
  },
  heading: { fontSize: rel(24), lineHeight: rel(28) },
  drums: { marginTop: rel(20), marginBottom: rel(10), fontSize: rel(24) },
  icon: { marginVertical: rel(10) },
  box: {
    minHeight: rel(80),
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    marginTop: rel(10),
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 20,
    backgroundColor: 'white',
  },
  rule: { width: 1, alignSelf: 'stretch', backgroundColor: baseColors.lightgray },
  caption: {
    fontSize: rel(9),
    lineHeight: rel(14),
    textTransform: 'uppercase',
    color: baseColors.black,
  },
  when: { fontSize: rel(15), color: baseColors.black },
});
