/*
 * Lets the viewer send `shared` to a joined group, or hand a picture of the prediction to the
 * device's sharing. Both ways go through `once`, which allows one attempt at a time and then
 * closes the dialog, offers another try or leaves a notice. `stage` holds what running code must
 * know at once, while `isSharing` and `hasFailed` hold what is drawn. `SharePicture` is mounted
 * together with the dialog and makes its data only when asked through the ref.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { shallowEqual } from 'react-redux';

import { rel } from '@/core/deviceMetrics';
import { closeOverlay, showPrompt } from '@/core/life/lifeActions';
import { notDone } from '@/core/notices/notSaved';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { wait } from '@/core/values/wait';
import { share } from '@/device/share/share';
import { GroupIcon } from '@/groups/parts/GroupIcon';
import { isJoined } from '@/groups/state/membership';
import { sharePrediction, type Shareable } from '@/groups/state/chat/sharePrediction';
import type { CompetitionDetails } from '@/lineup/state/getCompetition';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { BoxDialog } from '@/ui/modal/BoxDialog';
import { Aloud } from '@/ui/text/Aloud';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import type { MarkedPrediction } from '../state/records';
import { SharePicture, type SharePictureHandle } from './SharePicture';

interface Props {
  headline: string;
  info: string;
  /** What is sent to a group. */
  shared: Shareable;
  /** `competition` and `prediction` are drawn on the picture to share outside the app. */
  competition: CompetitionDetails;
  prediction: MarkedPrediction;
}

/**
 * After sharing with a group, the dialog stays open for a moment, so that the viewer sees that
 * something has happened.
 */
const LINGER = 1000;

/** Shares a prediction with one of the viewer's groups, or as a picture outside the app. */
export function ShareDialog({ headline, info, shared, competition, prediction }: Props) {
  const dispatch = useDispatch();
  const t = useTexts('prediction.share');
  // `filter` makes a new array at each call. `shallowEqual` compares the memberships in it, so the
  // dialog isn't redrawn for each unrelated change of the store. Without groups the list is empty,
  // and sharing outside the app remains.
  const groups = useAppSelector(({ group }) => (group.groups ?? []).filter(isJoined), shallowEqual);
  const picture = useRef<SharePictureHandle>(null);
  const [isSharing, setSharing] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  // A ref, because a second tap may come before the first one has redrawn the buttons.
  const stage = useRef<'open' | 'sharing' | 'gone'>('open');
  useEffect(() => {
    // React may run an effect, clean it up and run it again, as strict mode does in development.
    // Without this line the stage would then stay 'gone' and block all sharing.
    stage.current = 'open';
    return () => void (stage.current = 'gone');
  }, []);
  // A function, because the stage can change during an `await` and has to be read afresh after it.
  const isGone = () => stage.current === 'gone';
  const close = () => void dispatch(closeOverlay());
  const failure = t('failed', 'Det gick inte att dela i gruppen. Försök igen.');

  /** Runs `send` once, and closes the dialog unless `send` resolves with false. */
  async function once(send: () => Promise<unknown>) {
    // Stops a second tap while the first is being handled, and a tap on a dialog that is gone.
    if (stage.current !== 'open') return;
    stage.current = 'sharing';
    setSharing(true);
    setFailed(false);
    // Only false counts as a failure. A `send` that resolves with undefined, as in `toSheet`,
    // counts as done.
    const isDone = (await send()) !== false;
    // The viewer closed the dialog while `send` was running. A success then needs no word, but a
    // failure is told in a notice, because the text in the dialog can't be seen any more. `close`
    // isn't called, as it could hit an overlay opened since.
    if (isGone()) return void (isDone || dispatch(notDone(failure)));
    if (isDone) return close();
    // After a failure the same buttons work again, so the stage must go back to 'open' along with
    // the redraw.
    stage.current = 'open';
    setSharing(false);
    setFailed(true);
  }

  const toGroup = (groupId: string) =>
    once(async () => {
      const isShared = await dispatch(sharePrediction({ ...shared, groupId }));
      // The pause is part of `send`, so the buttons stay disabled during it. A failure skips it
      // and is shown at once.
      if (isShared) await wait(LINGER);
      return isShared;
    });

  const toSheet = () =>
    once(async () => {
      // This may take many seconds, since `getData` waits for the pictures to load.
      const url = await picture.current?.getData();
      // Whoever has closed the dialog meanwhile no longer wants the sheet. Undefined counts as
      // done, so no failure is reported either.
      if (isGone()) return;
      // `url` is false if the picture couldn't be made, and undefined if the ref is empty.
      if (!url) {
        const text = t('no_picture', 'Bilden kunde inte skapas. Försök igen om en stund.');
        return dispatch(showPrompt(text, false, 'error'));
      }
      const subject = t('share_body', 'Missat Kvintora?? Då har vi nått för dig!');
      // The outcome of `open` isn't passed on, so the dialog closes once it has resolved.
      await share.open({ title: t('app_title', 'Kvintora!'), subject, url });
    });

  // The picture is part of the dialog from the start, so its images can load before the viewer
  // chooses. The dialog can still be closed while `isSharing` disables the buttons, which is why
  // the code above checks `isGone`.
  return (
    <BoxDialog title={headline} onClose={close} ignoresBack>
      <SharePicture ref={picture} competition={competition} prediction={prediction} />
      <ScrollView contentContainerStyle={styles.list}>
        <Text style={styles.info}>{info}</Text>
        {hasFailed && (
          <Aloud>
            <B style={styles.info}>{failure}</B>
          </Aloud>
        )}
        {groups.map((membership) => (
          <Pressable
            key={membership.groupId}
            role="button"
            disabled={isSharing}
            onPress={() => toGroup(membership.groupId)}
            style={[styles.group, isSharing && styles.waiting]}
          >
            <View aria-hidden>
              <GroupIcon group={membership} size="small" type="border" />
            </View>
            <View style={styles.divider} />
            <B numberOfLines={1} style={styles.name}>
              {membership.group?.name}
            </B>
          </Pressable>
        ))}
      </ScrollView>
      <Pressable
        role="button"
        disabled={isSharing}
        onPress={toSheet}
        style={[styles.outside, isSharing && styles.faint]}
      >
        <ShareGlyph />
        <B style={styles.name}>{t('share_outside', 'Dela utanför Dadaravurov')}</B>
      </Pressable>
    </BoxDialog>
  );
}

/** An arrow that points down into a tray. */
const ShareGlyph = () => (
  <View style={styles.disc}>
    <Svg width={21} height={20} viewBox="0 0 30 29">
      <Path d="M13 0h4v12.5l4.2-4.2 2.8 2.8-9 9-9-9 2.8-2.8 4.2 4.2z" fill={baseColors.teal} />
      <Path d="M0 17h4v8h22v-8h4v9l-3 3H3l-3-3z" fill={baseColors.teal} />
    </Svg>
  </View>
);

/**
 * Shared by the group rows and the button below them. `as const` keeps 'row' and 'center' as
 * literal types, which the style types require.
 */
const row = { flexDirection: 'row', alignItems: 'center', gap: rel(14) } as const;

/**
 * `Math.max` sets a lower limit where `rel` gives little: a group's row is at least 46 high, even
 * if `rel(58)` is less.
 */
const styles = StyleSheet.create({
  list: { paddingHorizontal: rel(24), paddingBottom: 12 },
  info: {
    marginBottom: 10,
    fontSize: Math.max(13, rel(15)),
    textAlign: 'center',
    color: baseColors.black,
  },
  group: { ...row, minHeight: Math.max(46, rel(58)) },
  divider: { width: 1, height: rel(30), backgroundColor: baseColors.lightgray },
  name: { flexShrink: 1, fontSize: Math.max(14, rel(17)), color: baseColors.black },
  outside: {
    ...row,
    paddingHorizontal: rel(24),
    paddingVertical: 14,
    borderTopWidth: 1,
    borderTopColor: baseColors.lightgray,
  },
  disc: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'white',
    boxShadow: '0 1px 4px rgba(14, 19, 64, 0.25)',
  },
  waiting: { opacity: 0.5 },
  faint: { opacity: 0.2 },
});
