import { useState, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';
import { useParams } from 'react-router';

import { rel } from '@/core/deviceMetrics';
import { LONGEST_LOADER } from '@/core/life/underLoader';
import { leadUp } from '@/core/navigation/leadUp';
import { useAppSelector } from '@/core/store/useAppSelector';
import { errorText } from '@/core/texts/errorText';
import { foreground } from '@/device/system/foreground';
import { Busy } from '@/ui/status/Busy';
import { Aloud } from '@/ui/text/Aloud';
import { Theme } from '@/ui/theme/Theme';
import { useTimeout } from '@/ui/useTimeout';
import { shared } from '../kit/measures';
import { Words } from '../kit/Words';
import { CategoryChoice } from './CategoryChoice';
import { Questions } from './Questions';
import { useRound } from './useRound';

/** The viewer's part of a round: the choice of a category, if it is theirs, and the questions. */
export function GameRound() {
  const { gameId = '' } = useParams();
  const { held, hasFailed, choose } = useRound(gameId);
  const isConnected = useAppSelector(({ life }) => life.isConnected);
  const isInFront = useSyncExternalStore(foreground.subscribe, foreground.state) === 'active';
  // The time for a question starts when the question is shown, so wait until the app is in front.
  const [seen, setSeen] = useState<string>();
  if (held?.round.q?.length && isInFront && seen !== gameId) setSeen(gameId);
  const [isLate, setLate] = useState(false);
  useTimeout(() => setLate(true), LONGEST_LOADER);

  if (held?.round.q?.length && seen === gameId) {
    const { c, sc, cat, q } = held.round;
    const category = cat ?? c?.find(({ i }) => String(i) === String(sc));
    const title = category?.title ?? category?.t ?? '';
    return <Questions move={held.move} title={title} questions={q} />;
  }
  return (
    <>
      {held?.round.c ? (
        <CategoryChoice offered={held.round.c} onChoose={choose} />
      ) : (
        <Busy style={shared.centred} />
      )}
      {/* The app's own message about a lost connection waits until the round is over. */}
      {!isConnected && (
        <Aloud>
          <Words size={16} style={styles.offline}>
            {errorText('OFFLINE')}
          </Words>
        </Aloud>
      )}
      {/* This screen has no bar. If the round can't be loaded, only this button leads away. */}
      {(hasFailed || isLate || !isConnected) && (
        <Theme.CloseButton ringColor="white" onClickClose={() => leadUp('/quiz')} />
      )}
    </>
  );
}

const styles = StyleSheet.create({ offline: { padding: rel(16) } });
