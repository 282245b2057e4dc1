/*
 * Lays out a group's icon, colour, name and mission as one page, either to edit or only to look
 * at. The form keeps none of these values itself: it shows `looks`, hands each edit to `onChange`
 * as a partial change, and shows the result when the caller passes new `looks`. Its only state is
 * whether the icon picker is open. What else the page needs, such as switches and buttons, comes
 * as children and can use the heading, note and switch row exported here.
 */
import { useState, type ReactNode } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { headRoom, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { range } from '@/core/values/numbers';
import { FieldsScroll } from '@/device/keyboard/FieldsScroll';
import { baseColors, PAGE_COLOR, themes } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { TextInput } from '@/ui/fields/TextInput';
import { AboveBar } from '@/ui/modal/AboveBar';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Title } from '@/ui/text/FirstHeading';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { Backdrop } from '../parts/Backdrop';
import { GroupIcon } from '../parts/GroupIcon';
import { colorOf } from '../parts/groupTheme';
import { iconName } from './iconName';
import { IconPickerView } from './IconPickerView';
import { inOneLine, isGroupName } from './typing';

export interface Looks {
  name: string;
  mission: string;
  /**
   * Null until an icon has been chosen.
   */
  icon: number | null;
  /** The number of a viewer group; 0 for no colour. */
  color: number;
}

interface Props {
  /** Only screen readers say it. */
  title: string;
  /**
   * The caller must pass the changed values back in here. An edit it ignores disappears from the
   * fields again.
   */
  looks: Looks;
  /** Without it, the looks can't be changed. */
  onChange?: (change: Partial<Looks>) => void;
  /**
   * One for each of the looks, though those for the icon and the colour are shown only if the
   * looks can be changed. They also serve as the labels that screen readers say for the fields.
   */
  headings: Record<keyof Looks, string>;
  /** Shown under the name. */
  note?: string;
  onBack: () => void;
  /** Shown below the fields. */
  children: ReactNode;
}

export const Heading = ({ children }: { children: string }) => (
  <B role="heading" style={styles.heading}>
    {children}
  </B>
);

export const Note = ({ children }: { children: string }) => (
  <Text style={styles.note}>{children}</Text>
);

interface SwitchProps {
  /**
   * Shown as text and also given to the switch. The text is hidden from screen readers, which
   * would otherwise say it twice.
   */
  label: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
  /**
   * The number of a viewer group. 0 stands for none and is passed on as undefined, so that the
   * switch falls back to its own colour.
   */
  jury: number;
}

/**
 * A switch in the group's colour. If the group has none, the switch has the viewer's, because a
 * grey one would look the same on and off.
 */
export const SwitchRow = ({ label, jury, ...rest }: SwitchProps) => (
  <View style={styles.switchRow}>
    <Text aria-hidden style={styles.switchLabel}>
      {label}
    </Text>
    <Theme.Switch aria-label={label} jury={jury || undefined} {...rest} />
  </View>
);

/**
 * The colours act as radio buttons, of which the one equal to `chosen` has the check mark; with 0,
 * none has. As a colour can't be heard, the label gives its number and the name of the viewer
 * group it belongs to.
 */
function Swatches({ chosen, onChoose }: { chosen: number; onChoose: (color: number) => void }) {
  const t = useTexts('create_group.setup_group');
  const names = useTexts('general.jurygroups');
  return (
    <View role="radiogroup" style={styles.swatches}>
      {range(1, 7).map((color) => (
        <Pressable
          key={color}
          role="radio"
          aria-checked={color === chosen}
          aria-label={`${t('color', 'Färg {{number}}', { number: color })}, ${names(themes[color].key!, themes[color].name!)}`}
          onPress={() => onChoose(color)}
          style={[styles.swatch, { backgroundColor: colorOf(color) }]}
        >
          {color === chosen && <RenderIcon name="check-alt" size={rel(20)} color="white" />}
        </Pressable>
      ))}
    </View>
  );
}

/** A page with a group's icon, colour, name and mission, for a new group or for its settings. */
export function GroupForm(props: Props) {
  const { title, looks, onChange, headings, note, onBack, children } = props;
  // Choosing an icon changes the looks but doesn't reset this; only the picker's `onClose` does.
  // The picker also needs `onChange`, so it disappears if the group can no longer be edited while
  // it is open.
  const [isPicking, setPicking] = useState(false);
  // Used in one of two places: inside the button that opens the picker, or alone if nothing can be
  // changed.
  const icon = <GroupIcon icon={looks.icon} color={colorOf(looks.color)} type="border" />;
  // Shared by both text fields. Without `onChange` they are read-only and lose their white
  // background, so they look like plain text. The mission sets its own `style` after spreading
  // this, which replaces the shared one, and so has to include `field.style` again.
  const field = { readOnly: !onChange, style: [styles.field, !onChange && styles.shownOnly] };

  // The two fields treat unwanted input differently. A name that `isGroupName` refuses isn't
  // passed on, so the field returns to the last accepted one. A mission is never refused, but goes
  // through `inOneLine` first. It may wrap over several lines on the screen, yet the return key
  // ends the typing instead of adding a line.
  return (
    <View style={styles.page}>
      <Title>{title}</Title>
      <Backdrop color={looks.color} height={rel(260)} />
      <FieldsScroll contentContainerStyle={styles.column}>
        {onChange ? (
          <>
            <Heading>{headings.icon}</Heading>
            <Pressable
              role="button"
              aria-label={headings.icon}
              accessibilityValue={{ text: looks.icon ? iconName(looks.icon) : undefined }}
              onPress={() => {
                // Pressing a button needn't take the focus from a text field, so the keyboard
                // could otherwise stay open along with the picker.
                Keyboard.dismiss();
                setPicking(true);
              }}
              style={styles.icon}
            >
              {icon}
            </Pressable>
            <Heading>{headings.color}</Heading>
            <Swatches chosen={looks.color} onChoose={(color) => onChange({ color })} />
          </>
        ) : (
          <View style={[styles.icon, styles.iconAlone]}>{icon}</View>
        )}
        <Heading>{headings.name}</Heading>
        <TextInput
          {...field}
          aria-label={headings.name}
          value={looks.name}
          onChangeText={(name) => isGroupName(name) && onChange?.({ name })}
          autoCorrect={false}
          returnKeyType="done"
        />
        {!!note && <Note>{note}</Note>}
        <Heading>{headings.mission}</Heading>
        <TextInput
          {...field}
          style={[field.style, styles.mission]}
          aria-label={headings.mission}
          value={looks.mission}
          onChangeText={(text) => onChange?.({ mission: inOneLine(text) })}
          multiline
          // `submitBehavior` has replaced `blurOnSubmit`, but browsers know only the older prop.
          submitBehavior="blurAndSubmit"
          blurOnSubmit
          onSubmitEditing={Keyboard.dismiss}
          returnKeyType="done"
        />
        {children}
      </FieldsScroll>
      <Theme.CloseButton ringJury={looks.color} onClickClose={onBack} />
      {isPicking && onChange && (
        <AboveBar>
          <IconPickerView
            currentIcon={looks.icon ?? undefined}
            color={looks.color}
            onSelectIcon={(chosen) => onChange({ icon: chosen })}
            onClose={() => setPicking(false)}
          />
        </AboveBar>
      )}
    </View>
  );
}

/**
 * Sizes from `rel` follow the screen, so this and the other font sizes with `Math.max` have a
 * lower limit. Where `rel(16)` gives 12, the text is still 14.
 */
const TEXT = Math.max(14, rel(16));

/**
 * The column takes the full width up to 560 and is centred beyond that: a screen 400 wide is
 * filled, while one of 800 leaves 120 free on either side.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  column: {
    alignSelf: 'center',
    gap: 10,
    width: '100%',
    maxWidth: 560,
    padding: rel(24),
    paddingTop: rel(24) + headRoom,
    paddingBottom: 50,
  },
  heading: {
    marginTop: 12,
    fontSize: Math.max(16, rel(20)),
    textAlign: 'center',
    color: baseColors.black,
  },
  note: { fontSize: 14, textAlign: 'center', color: baseColors.darkgray },
  icon: { alignSelf: 'center' },
  iconAlone: { marginTop: 40 },
  swatches: { flexDirection: 'row', justifyContent: 'space-between' },
  swatch: {
    alignItems: 'center',
    justifyContent: 'center',
    width: rel(44),
    height: rel(44),
    borderRadius: 22,
  },
  field: {
    padding: 12,
    borderRadius: 14,
    fontSize: Math.max(16, rel(18)),
    textAlign: 'center',
    color: baseColors.black,
    backgroundColor: 'white',
  },
  shownOnly: { backgroundColor: 'transparent' },
  mission: { minHeight: 92, verticalAlign: 'top' },
  switchRow: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 44, marginTop: 6 },
  switchLabel: { flex: 1, fontSize: TEXT, color: baseColors.black },
});
