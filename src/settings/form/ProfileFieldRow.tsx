/*
 * Draws one row of the personal data form: a heading and the control that fits the type of the
 * field. ProfileFieldRow reads the value from the form in the store, picks the control from a
 * table and sends changes back with updateForm. Text and choices are edited in the row itself,
 * while the favourites and the email address open an overlay. The favourite pickers get the row's
 * onChange, so their result takes the same path as typed text.
 */
import type { ReactElement } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { rel } from '@/core/deviceMetrics';
import { openOverlay, updateForm } from '@/core/life/lifeActions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { integer } from '@/core/values/numbers';
import { baseColors, themes } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { lateView } from '@/ui/lateView';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { ThemeWidgetBackground } from '@/ui/theme/widgets/ThemeWidgetBackground';
import { ChangeEmailView } from '../email/ChangeEmailView';
import { SelectFavoriteThisYear } from '../favourites/SelectFavoriteThisYear';
import { lettering } from '../kit/lettering';
import type { DataField } from '../state/profileFields';
import { checkUsername, emailAccount, getForm } from '../state/userData';
import { AccountTextInput } from './AccountTextInput';
import { fieldStyles } from './fieldStyles';

// Loaded late: it contains all songs of the past, and few viewers ever open it.
const FavoriteSongView = lateView(
  () => import('../favourites/FavoriteSongView'),
  'FavoriteSongView',
  { meanwhile: null, prefetch: false },
);

/**
 * The limit for text fields that set no max of their own.
 */
const LONGEST_TEXT = 99;

/**
 * All controls get the same props, so the table below can swap them freely. A control ignores what
 * it doesn't need.
 */
interface ControlProps {
  field: DataField;
  heading: string;
  value: unknown;
  onChange: (value: unknown) => void;
}

/**
 * Returns a function that opens a view as overlay. It puts the keyboard away first, as a text
 * field of the form may still have the focus.
 */
function useOpen() {
  const dispatch = useDispatch();
  return (view: ReactElement) => {
    Keyboard.dismiss();
    dispatch(openOverlay(view));
  };
}

/**
 * A field for typed text or numbers. The store holds the value after read has converted it, and
 * the input shows that value as a string again, with null and undefined as an empty text.
 */
function TextControl({ field, heading, value, onChange }: ControlProps) {
  const { id, type, max, read, rule } = field;
  const t = useTexts('settings.user_data');
  const dispatch = useDispatch();
  const error = useAppSelector((state) => getForm(state)[id].error);
  // The keys are the error codes that the form stores. A field without a rule has no text for
  // "invalid" and then shows no message.
  const errors = {
    taken: t('username_error_taken', 'Användarnamnet är upptaget'),
    invalid: rule && t(rule.keyError, rule.errorTitle),
  };
  function change(text: string) {
    onChange(read ? read(text) : text);
    // The check gets the text as typed, after the form has been updated. Nothing waits for it; its
    // outcome reaches the row through the error in the store.
    if (id === 'username') void dispatch(checkUsername(text));
  }
  return (
    <AccountTextInput
      aria-label={heading}
      value={String(value ?? '')}
      keyboardType={type === 'number-pad' ? type : 'default'}
      autoCapitalize={id === 'username' ? 'none' : 'sentences'}
      maxLength={max ?? LONGEST_TEXT}
      error={error ? errors[error] : undefined}
      onChangeText={change}
    />
  );
}

/**
 * A line that looks like a field but works as a button. Screen readers get the heading as its
 * label and the chosen text as its value.
 */
function PickedLine({
  heading,
  text,
  picker,
}: {
  heading: string;
  text: string;
  picker: ReactElement;
}) {
  const open = useOpen();
  return (
    <Pressable
      role="button"
      aria-label={heading}
      accessibilityValue={{ text }}
      onPress={() => open(picker)}
      style={[fieldStyles.box, fieldStyles.line]}
    >
      <Text style={[fieldStyles.value, fieldStyles.wide]}>{text}</Text>
      <ThemeWidgetBackground paint="border" style={styles.search}>
        <RenderIcon name="search" size={15} />
      </ThemeWidgetBackground>
    </Pressable>
  );
}

/**
 * The value is the text of the song itself, so it can be shown without a search in the list of
 * songs.
 */
const SongControl = ({ heading, value, onChange }: ControlProps) => (
  <PickedLine
    heading={heading}
    text={String(value ?? '')}
    picker={<FavoriteSongView overlayName={heading} selected={value} onChange={onChange} />}
  />
);

/**
 * Here the value is only an id, so the names must be looked up in the lineup.
 */
function ThisYearControl({ heading, value, onChange }: ControlProps) {
  const contestant = useAppSelector(({ lineup }) =>
    lineup.contestants.find(({ contestant_id }) => contestant_id === integer(value)),
  );
  // If no contestant has the id, for example before one is chosen, both names are undefined and
  // the line stays empty.
  const { artist_name, song_title } = contestant ?? {};
  return (
    <PickedLine
      heading={heading}
      text={artist_name && song_title ? `${artist_name} - ${song_title}` : ''}
      picker={<SelectFavoriteThisYear overlayName={heading} selected={value} onChange={onChange} />}
    />
  );
}

/**
 * False also when the user has no email account.
 */
const useIsVerified = () => useAppSelector((state) => !!emailAccount(currentUser(state))?.verified);

/**
 * The address is read-only here and onChange is not used: the button opens ChangeEmailView
 * instead. The sign beside the address is black once it is verified and has the main colour of the
 * first theme before.
 */
function EmailControl({ value }: ControlProps) {
  const t = useTexts('settings.user_data');
  const open = useOpen();
  const isVerified = useIsVerified();
  // Serves both as the text of the button and as the name of the overlay.
  const change = t('btn_change_email', 'Ändra e-post');
  return (
    <>
      <View style={[fieldStyles.box, fieldStyles.line]}>
        <Text style={[fieldStyles.value, fieldStyles.wide]}>{String(value ?? '')}</Text>
        <RenderIcon
          name="checked"
          size={24}
          color={isVerified ? baseColors.black : themes[0].main}
        />
      </View>
      <Theme.Button
        type="slim"
        style={styles.change}
        onPress={() => open(<ChangeEmailView overlayName={change} />)}
      >
        {change}
      </Theme.Button>
    </>
  );
}

/**
 * Stands inside the heading of the email row, hence the space before its text. For a verified
 * address it returns false, which React draws as nothing.
 */
function Unverified() {
  const t = useTexts('settings.user_data');
  return (
    !useIsVerified() && (
      <Text style={styles.unverified}> {t('not_verified', '- ej verifierad')}</Text>
    )
  );
}

/**
 * Passes the chosen option on as it is. A field without options gives an empty group.
 */
const ChoiceControl = ({ field, heading, value, onChange }: ControlProps) => (
  <Theme.ButtonGroup
    aria-label={heading}
    options={field.options ?? []}
    value={value}
    onSelected={onChange}
    containerStyle={styles.choices}
  />
);

/**
 * Each type that a field can have needs an entry. The table stands outside the component so that a
 * row keeps the same control between redraws; a control created during rendering would be mounted
 * anew and the input would lose its focus.
 */
const controls = {
  default: TextControl,
  'number-pad': TextControl,
  song: SongControl,
  favoriteThisYear: ThisYearControl,
  static: EmailControl,
  radio: ChoiceControl,
};

/** Reads only its own value, so that typing redraws no other row. */
export function ProfileFieldRow({ field }: { field: DataField }) {
  const t = useTexts('settings.user_data');
  const dispatch = useDispatch();
  const value = useAppSelector((state) => getForm(state)[field.id].value);
  const heading = t(field.key, field.title);
  const Control = controls[field.type];
  return (
    <View testID={`field-${field.id}`} style={styles.row}>
      <B style={lettering.heading}>
        {heading}
        {field.id === 'email' && <Unverified />}
      </B>
      <Control
        field={field}
        heading={heading}
        value={value}
        onChange={(next) => dispatch(updateForm(field.id, next))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: rel(6) },
  search: {
    width: 30,
    height: 30,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
  },
  change: { alignSelf: 'center', marginTop: rel(6) },
  unverified: { color: '#990000' },
  // By default, a group of buttons only fills the height that its parent has. This parent is only
  // as high as its content, so the group would have no height.
  choices: { flexGrow: 0, flexBasis: 'auto', minHeight: 44, alignItems: 'center' },
});
