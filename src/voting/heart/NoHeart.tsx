/*
 * Draws what stands in the heart's place while `heartStatus` gives anything but "open". `NoHeart`
 * turns the status into a message, and hands "full" to `HeartsGone`, which looks up phone numbers
 * for the current round and draws each with `CallNumber`. Nothing here changes the store.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useSay } from '@/device/screen/useSay';
import { callNumbers } from '@/lineup/state/callNumbers';
import { baseColors } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B, H3, P } from '@/ui/text/textStyles';
import type { VoteCompetition, VoteEntry } from '../state/voteCompetition';
import type { HeartStatus } from './heartStatus';

interface NumberProps {
  icon: 'phone_star' | 'phone_regular';
  size: number;
  number: string;
  /**
   * One line of text each. The text is also the React key, so two costs of the same number must
   * not read alike.
   */
  costs: string[];
}

const CallNumber = ({ icon, size, number, costs }: NumberProps) => (
  <View style={styles.number}>
    <View style={styles.row}>
      <RenderIcon name={icon} size={size} />
      <B style={styles.digits}>{number}</B>
    </View>
    {costs.map((cost) => (
      <P key={cost}>{cost}</P>
    ))}
  </View>
);

interface Props {
  competition: VoteCompetition;
  entry: VoteEntry;
}

/** If people can also vote for the song by phone, this shows the numbers to call. */
function HeartsGone({ competition, entry }: Props) {
  // These hooks sit in a component of their own, so the round and the phone numbers are only
  // looked up once the hearts are used up.
  const t = useTexts('vote.vote');
  const round = useAppSelector(({ app }) => app.state.current.round);
  const { regular, star } = callNumbers(competition, entry, round);
  // One number of either kind is enough for the heading that invites people to call and for the
  // note on extra charges. With neither, only the short heading is left.
  const hasNumber = !!regular || !!star;
  return (
    <ScrollView contentContainerStyle={styles.numbers} showsVerticalScrollIndicator={false}>
      <H3>
        {hasNumber
          ? t(
              'no_hearts_left_phone',
              'Slut på hjärtan! Om du vill rösta ännu mer\npå den här artisten kan du ringa in.',
            )
          : t('no_hearts_left', 'Slut på hjärtan!')}
      </H3>
      {star && (
        <CallNumber
          icon="phone_star"
          size={25}
          number={star}
          costs={[t('DV_cost_1', '9,90 kr per samtal'), t('DV_cost_2', '9,03 går till Donavik')]}
        />
      )}
      {regular && (
        <CallNumber
          icon="phone_regular"
          size={20}
          number={regular}
          costs={[t('phone_cost', '3,60 kr per samtal')]}
        />
      )}
      {hasNumber && <P>{t('phone_legal', 'Ev. trafikavgifter kan tillkomma.')}</P>}
    </ScrollView>
  );
}

/** Takes the place of the heart when the viewer can't vote for the song, and says why. */
export function NoHeart({ status, ...rest }: Props & { status: Exclude<HeartStatus, 'open'> }) {
  const t = useTexts('vote.vote');
  const isThrough = status === 'toFinal';
  // Computed for every status, but used only for "toFinal" and "out". For those two, the same
  // words are shown and spoken, so they can't drift apart.
  const reason = isThrough
    ? t('artist_through', 'Artisten är vidare till final!')
    : t('artist_out', 'Det här bidraget går inte att rösta på just nu.');
  // `VoteView` says when the voting ends for all songs.
  const isOverForSong = isThrough || status === 'out';
  // This must stay above the returns below, because a hook has to run in every render, whatever
  // the status is. For "full", "closed" and "geoRestricted" it gets `false` instead of a text.
  useSay(isOverForSong && reason);
  if (status === 'full') return <HeartsGone {...rest} />;
  if (status === 'closed') return <H3>{t('voting_closed', 'Slussarna är stängda')}</H3>;
  if (isThrough) return <H3>{reason}</H3>;
  if (status === 'out') {
    return (
      <>
        <H3 style={styles.headline}>{t('artist_out_hl', 'Ajdå!')}</H3>
        <P style={styles.text}>{reason}</P>
      </>
    );
  }
  // Only "geoRestricted" is left here. A status added to `HeartStatus` would also end up with this
  // message unless it gets a branch above.
  return (
    <>
      <H3 style={styles.headline}>
        {t('no_sweden_hl', 'För att rösta i Kvintora behöver du befinna dig i Sverige.')}
      </H3>
      <P style={styles.text}>
        {t(
          'no_sweden_desc',
          'Om du befinner dig i Sverige men ändå får detta meddelande - prova att stänga av eventuellt VPN eller byt uppkoppling.',
        )}
      </P>
    </>
  );
}

const styles = StyleSheet.create({
  numbers: { flexGrow: 1, justifyContent: 'center', gap: rel(14), paddingVertical: rel(10) },
  number: { alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: rel(8) },
  digits: { fontSize: rel(22), color: baseColors.black },
  headline: { fontFamily: 'Kanto-Bold' },
  text: { marginTop: rel(10), fontSize: rel(16), lineHeight: rel(22) },
});
