/*
 * Holds the dialogs for creating and removing a watch party. Both hand their work to `Confirm`,
 * which runs it once per attempt, waits for the result and then closes the dialog or lets the
 * viewer try again. A result of `false` is the signal to stay open, and whatever is passed as
 * `act` must keep to that. The create dialog holds the chosen times in `plan`, which the pickers
 * and the preset buttons change and which is checked against the clock while the dialog is open.
 */
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { forViewer } from '@/backend/user/forViewer';
import { formatDate, timestamp } from '@/core/dates';
import { rel } from '@/core/deviceMetrics';
import { showPrompt } from '@/core/life/lifeActions';
import { screenNow } from '@/core/life/screenNow';
import { useUnsaved } from '@/core/life/unsaved';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { textsOf, useTexts } from '@/core/texts/texts';
import { wait } from '@/core/values/wait';
import { PickerField } from '@/device/pickers/PickerField';
import { checkForAchievements } from '@/rewards/state/achievements';
import { baseColors } from '@/ui/colorStyles';
import { Button } from '@/ui/controls/Button';
import { BoxDialog } from '@/ui/modal/BoxDialog';
import { Aloud } from '@/ui/text/Aloud';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { useClockReading } from '@/ui/useClockReading';
import { useIsShown } from '@/ui/useIsShown';
import { createWatchParty, removeWatchParty } from '../state/parties/partyActions';
import * as times from '../state/parties/partyTimes';

/**
 * The shortest time between the press and the closing of the dialog. An action that takes 300 ms
 * closes it after 1000, one that takes 2500 ms after 2500.
 */
const A_MOMENT = 1000;
/** Dark enough to be readable on white. */
const RED = '#D0310A';

interface Props {
  groupId: string;
  onClose: () => void;
}

interface ConfirmProps {
  label: string;
  /**
   * The caller's own reason to block the button, such as wrong times. A running action blocks it
   * in addition.
   */
  disabled?: boolean;
  /** Resolves with false if the viewer must try again. */
  act: () => Promise<unknown>;
  onClose: () => void;
}

/** A button that acts, and then closes its dialog. */
function Confirm({ label, disabled, act, onClose }: ConfirmProps) {
  // State is needed beside the ref because only state renders the button again, disabled and gray.
  const [isPressed, setPressed] = useState(false);
  // A ref, because a second press may come before the first one has disabled the button.
  const hasActed = useRef(false);
  const isShown = useIsShown();
  async function press() {
    if (hasActed.current) return;
    // Set before anything is awaited, so a second press in the same moment already finds it.
    hasActed.current = true;
    setPressed(true);
    const [outcome] = await Promise.all([act(), wait(A_MOMENT)]);
    // If this dialog is closed already, `onClose` could close another one.
    if (!isShown()) return;
    // Only a strict `false` keeps the dialog open. An action that resolves with nothing counts as
    // done.
    if (outcome !== false) return onClose();
    // Opens the way for another attempt. After a success the ref stays set, so nothing can act
    // again while the dialog closes.
    hasActed.current = false;
    setPressed(false);
  }
  const isDead = disabled || isPressed;
  return (
    <Button
      onPress={() => void press()}
      disabled={isDead}
      shadow={baseColors.pink}
      style={[styles.confirm, isDead && styles.dead]}
    >
      {label}
    </Button>
  );
}

/**
 * Creates the party and resolves with what `Confirm` expects: `true` to close, `false` after the
 * viewer has been told of the failure. The dialog and its chosen times then stay for another try.
 */
const create = (party: times.PartyTimes & { groupId: string }) =>
  forViewer(async (dispatch) => {
    // Taken before the request, because another screen may be current by the time the answer
    // comes. The failure prompt is sent through this one.
    const screen = screenNow();
    if (await dispatch(createWatchParty(party))) {
      // Not awaited, so checking for achievements doesn't hold up the closing of the dialog.
      void dispatch(checkForAchievements({}, 'created_party'));
      return true;
    }
    // This runs outside a component, where the `useTexts` hook can't be called.
    const failure = textsOf('group.create_watchparty')(
      'failed',
      'Watchpartyt kunde inte skapas. Försök igen.',
    );
    dispatch(screen.tell(showPrompt(failure, false, 'error')));
    return false;
  });

export function CreatePartyDialog({ groupId, onClose }: Props) {
  const t = useTexts('group.create_watchparty');
  const dispatch = useDispatch();
  const competitions = useAppSelector(({ lineup }) => lineup.competitions);
  // Fixed when the dialog opens, so the earliest day, the last year and the list of presets stay
  // the same while the viewer chooses. Only the check for a past time reads the clock again.
  const [now] = useState(() => Date.now());
  const [plan, setPlan] = useState(() => times.proposedTimes(now));
  useUnsaved(true);
  // A party can be planned until the end of the year of the proposed time. Late on New Year's Eve,
  // that is already the new year.
  const [lastYear] = times.proposedTimes(now).date.split('-');
  // The chosen time may pass while the dialog is open.
  const isPast = useClockReading(() => times.beginsTooEarly(plan, Date.now()), 1000);
  // Either mistake blocks the button. If both apply, the text below is the one about the past.
  const isWrong = isPast || times.endsTooEarly(plan);
  const texts = { cancel: t('btn_cancel', 'Avbryt'), select: t('btn_select', 'Välj') };

  // Builds the picker for one part of the plan. `name` is both the key that is read and the one
  // that is written, and the update copies the other parts from the latest plan.
  function field(name: keyof times.PartyTimes, label: string) {
    // Only the day has limits: a proposed date in 2031 allows days up to 2031-12-31. The red
    // border is left to the two time fields, even if the chosen time is in the past.
    const isDay = name === 'date';
    return (
      <PickerField
        {...{ label, texts }}
        {...(isDay && { min: times.dayOf(now), max: `${lastYear}-12-31` })}
        mode={isDay ? 'date' : 'time'}
        value={plan[name]}
        onPick={(value) => setPlan((before) => ({ ...before, [name]: value }))}
        style={[styles.field, isWrong && !isDay && styles.wrong]}
      >
        <Text style={styles.small}>{label}</Text>
        <B style={styles.value}>
          {isDay ? formatDate(plan.date, 'dd MMM') : `${t('kl', 'Kl')} ${plan[name]}`}
        </B>
      </PickerField>
    );
  }

  // The presets are the competitions with a start time that hadn't passed when the dialog opened.
  // Pressing one replaces the whole plan, date and both times, and creates nothing until the
  // viewer confirms.
  return (
    <BoxDialog
      title={t('watchparty_header', 'Skapa Watchparty')}
      onClose={onClose}
      ignoresBack
      style={styles.form}
    >
      <ScrollView contentContainerStyle={styles.content}>
        <Text style={styles.text}>
          {t(
            'watchparty_desc',
            'Sätt en tid och ett datum för när du vill att ert Watchparty ska börja.',
          )}
        </Text>
        <View style={styles.row}>{field('date', t('date', 'Datum'))}</View>
        <View style={styles.row}>
          {field('startTime', t('start_time', 'Starttid'))}
          {field('endTime', t('end_time', 'Sluttid'))}
        </View>
        {isWrong && (
          <Aloud>
            <Text style={[styles.text, styles.error]}>
              {isPast
                ? t('err_past', 'Den tiden har redan varit. Välj en senare.')
                : t('err_txt', 'Du kan inte sluta innan du börjat!')}
            </Text>
          </Aloud>
        )}
        <Text style={styles.text}>{t('default_txt', 'Eller välj från förinställda datum.')}</Text>
        <View style={[styles.row, styles.presets]}>
          {competitions
            .filter(({ start_time }) => !!start_time && timestamp(start_time) >= now)
            .map(({ competition_id, name, start_time }) => (
              <Theme.Button
                key={competition_id}
                type="slim"
                onPress={() => setPlan(times.timesForShow(start_time))}
              >
                {name}
              </Theme.Button>
            ))}
        </View>
        <Confirm
          label={t('btn_create', 'Skapa Watchparty')}
          disabled={isWrong}
          act={() => dispatch(create({ groupId, ...plan }))}
          onClose={onClose}
        />
      </ScrollView>
    </BoxDialog>
  );
}

/**
 * Asks before removing a party. The result of `removeWatchParty` goes straight to `Confirm`, so
 * `false` from it leaves the dialog open.
 */
export function RemovePartyDialog({ wpId, groupId, onClose }: Props & { wpId: string }) {
  const t = useTexts('group.party_modal');
  const dispatch = useDispatch();
  return (
    <BoxDialog title={t('headline', 'Ska vi ta bort?')} onClose={onClose} ignoresBack>
      <View style={styles.content}>
        <Text style={styles.text}>
          {t('desc', 'Är du säker på att du vill ta bort detta Watchparty?')}
        </Text>
        <Confirm
          label={t('btn_yes', 'Japp, ta bort!')}
          act={() => dispatch(removeWatchParty(wpId, groupId))}
          onClose={onClose}
        />
      </View>
    </BoxDialog>
  );
}

/**
 * `wrong` and `dead` only change the border colour. They must come after `field` and `confirm` in
 * the style lists, or the normal colour would win.
 */
const styles = StyleSheet.create({
  // On a low screen, the button fits only if the dialog may take the whole height.
  form: { maxHeight: '100%' },
  content: { gap: 12, padding: rel(20), paddingTop: 4, paddingBottom: 26 },
  text: { fontSize: Math.max(14, rel(16)), color: baseColors.black },
  small: { fontSize: 13, color: baseColors.darkgray },
  value: { fontSize: Math.max(16, rel(20)), color: baseColors.black },
  error: { color: RED },
  row: { flexDirection: 'row', gap: 10 },
  presets: { flexWrap: 'wrap', gap: 8 },
  field: {
    flex: 1,
    padding: 10,
    borderWidth: 2,
    borderRadius: 14,
    borderColor: baseColors.lightgray,
  },
  wrong: { borderColor: RED },
  confirm: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 300,
    marginTop: 10,
    borderWidth: 2,
    borderColor: baseColors.pink,
    backgroundColor: 'white',
  },
  dead: { borderColor: baseColors.lightgray },
});
