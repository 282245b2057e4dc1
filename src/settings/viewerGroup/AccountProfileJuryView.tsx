/*
 * Shows the viewer's group and leads through a change of it in steps. The page's year holds the
 * step: null shows the button, 0 the wheel without a choice, and a larger number the wheel with a
 * year, whose group the whole page then previews. Pressing Continue opens YearQuestion, which does
 * the saving. A lock or a live contest, both read from the store, stops the change on the way.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { checkJuryGroupLock } from '../state/userActions';
import { juryNumber } from '@/core/contest/juries';
import { height, rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { baseColors, juryColors } from '@/ui/colorStyles';
import { YearSpinner, type Wheel } from '@/ui/fields/YearSpinner';
import { Image } from '@/ui/pictures/Image';
import { B, P } from '@/ui/text/textStyles';
import { smallHearts } from '@/ui/theme/smallHearts';
import { Theme } from '@/ui/theme/Theme';
import { lettering } from '../kit/lettering';
import { Card, SettingsPage } from '../kit/SettingsPage';
import { YearQuestion } from './YearQuestion';

/**
 * Reduced to a boolean, so that components render again when the contest starts or ends, not at
 * every change of the live value.
 */
const useIsLive = () => useAppSelector(({ app }) => !!app.state.current.live);

/**
 * Renders nothing for a number to which juryColors gives no key, name or age, so the page can pass
 * on the 0 that it uses when no user is known.
 */
function Group({ jury }: { jury: number }) {
  const t = useTexts('general.jurygroups');
  const { key, name, age } = juryColors(jury);
  if (!key || !name || !age) return null;
  return (
    <Card style={styles.group}>
      <Image source={smallHearts[jury]} contentFit="contain" style={styles.heart} />
      <View>
        <B style={styles.name}>{t(key, name)}</B>
        <P style={styles.age}>{t(`${key}_years`, age)}</P>
      </View>
    </Card>
  );
}

/**
 * The lock is tested before the live contest, because its rule is the lasting one: a locked viewer
 * who was told to try again after the contest would wait in vain.
 */
function ChangeSection({ onChange }: { onChange: () => void }) {
  const t = useTexts('settings.jurygroup');
  const { lockChecked, isLocked } = useAppSelector(({ life }) => life.juryLock);
  const isLive = useIsLive();
  const isBarred = isLocked || isLive;
  const rule = isLocked
    ? t('isLocked', 'Du kan endast byta tittargrupp en gång per användarkonto.')
    : isLive
      ? t(
          'during_live',
          'Du kan inte byta tittargrupp under pågånde tävling. Försök igen efter tävlingen.',
        )
      : t(
          'rules',
          'Du kan endast byta tittargrupp en gång per användare.\nOm du väljer att byta tittargrupp innebär det inte att födelseåret på ditt Brakko Konto kommer att ändras.',
        );
  // Until the lock has been checked, the card is pale and the button disabled, but the text isn't
  // red yet. That keeps an unknown lock apart from a change that is barred.
  return (
    <Card testID="change-section" style={!lockChecked && styles.unchecked}>
      <Theme.Button
        type="long"
        jury={isBarred ? 0 : undefined}
        disabled={!lockChecked || isBarred}
        onPress={onChange}
        style={[styles.button, isBarred && styles.barred]}
      >
        {t('btn_change', 'Byt tittargrupp')}
      </Theme.Button>
      <View>
        <B style={[lettering.heading, lettering.centred, isBarred && styles.red]}>
          {t('obs', 'OBS!')}
        </B>
        <P style={[lettering.body, lettering.centred, isBarred && styles.red]}>{rule}</P>
      </View>
    </Card>
  );
}

interface PickerProps {
  jury: number;
  /** 0 while the wheel shows its first item, which asks for a year. */
  year: number;
  /**
   * Gets 0 for an item that isn't a number, since NaN || 0 is 0. It never gets null here, so
   * turning the wheel cannot close the picker.
   */
  onYear: (year: number) => void;
}

function YearPicker({ jury, year, onYear }: PickerProps) {
  const t = useTexts('settings.jurygroup');
  // Without a user this is NaN, which differs from every number, so each year on the wheel then
  // counts as another one.
  const ownYear = useAppSelector((state) => Number(currentUser(state)?.birthDate));
  const isLive = useIsLive();
  const wheel = useRef<Wheel>(null);
  // The year in question, kept apart from `year`, which follows the wheel. It is null while no
  // question is open.
  const [asked, setAsked] = useState<number | null>(null);
  // Closes an open question when the contest goes live. Setting state during render is allowed
  // here because the condition is false at the next render, which ends the loop.
  if (isLive && asked) setAsked(null);

  // With the own year 1990, both 0 and 1990 give false and 1991 gives true.
  const isAnother = (chosen: number) => chosen > 0 && chosen !== ownYear;
  function ask() {
    // The wheel may still be turning.
    const shown = Number(wheel.current?.stop());
    // Checked again, because the wheel may have stopped at another item than the one that enabled
    // the button. If there is no wheel, the number is NaN and no question opens.
    if (isAnother(shown)) setAsked(shown);
  }

  const prompt = t('select_birthyear', 'Välj ditt födelseår');
  return (
    <Card>
      <YearSpinner
        ref={wheel}
        firstItem={prompt}
        label={prompt}
        reach={2}
        color={baseColors.black}
        onChange={(item) => onYear(Number(item) || 0)}
      />
      <Theme.Button
        type="long"
        jury={jury}
        disabled={!isAnother(year) || isLive}
        onPress={ask}
        style={styles.button}
      >
        {t('btn_continue', 'Fortsätt')}
      </Theme.Button>
      {asked !== null && <YearQuestion year={asked} jury={jury} onBack={() => setAsked(null)} />}
    </Card>
  );
}

/** Shows the viewer group, and lets the viewer change it once. */
export function AccountProfileJuryView() {
  const t = useTexts('settings.jurygroup');
  const dispatch = useDispatch();
  const reconnections = useReconnections('account');
  const ownJury = useAppSelector((state) => currentUser(state)?.jury ?? 0);
  const isLocked = useAppSelector(({ life }) => life.juryLock.isLocked);
  /** null while the wheel to choose a birth year is hidden. */
  const [year, setYear] = useState<number | null>(null);
  // Once the lock is on, the picker goes away, and with it an open YearQuestion, which is rendered
  // inside it. This is also how the question closes after a successful change that sets the lock.
  if (isLocked && year !== null) setYear(null);
  // Asks again whenever the value from useReconnections changes. The void matters: an effect may
  // return only a cleanup function, not a promise.
  useEffect(() => void dispatch(checkJuryGroupLock()), [dispatch, reconnections]);

  // Both null and 0 fall back to the viewer's own group, so the preview starts with the first real
  // year.
  const jury = year ? juryNumber(year) : ownJury;
  return (
    <SettingsPage title={t('headline', 'Tittargrupp')} jury={jury}>
      <Group jury={jury} />
      {year === null ? (
        <ChangeSection onChange={() => setYear(0)} />
      ) : (
        <YearPicker jury={jury} year={year} onYear={setYear} />
      )}
    </SettingsPage>
  );
}

/**
 * Smaller on low screens, to leave room for the card below.
 */
const HEART = rel(height < 700 ? 90 : 120);

const styles = StyleSheet.create({
  group: { alignItems: 'center', gap: rel(8) },
  heart: { width: HEART, aspectRatio: 120 / 106 },
  name: { fontSize: rel(26), textAlign: 'center', color: baseColors.black },
  age: { fontSize: rel(18), lineHeight: rel(24) },
  unchecked: { opacity: 0.25 },
  button: { alignSelf: 'center' },
  barred: { opacity: 0.5 },
  red: { color: baseColors.red },
});
