/*
 * Gives samples of the `Theme` components in their variants. A piece with `inGroups` has a `draw`
 * that takes a group number and hands it to each `Theme` component it draws; the others take no
 * argument. Samples that must remember a value are components of their own, `Form` and `Switches`,
 * so that the state belongs to them and not to the caller of `draw`. The buttons and the button
 * group report to `called` instead of doing anything.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { RenderInput } from '../fields/RenderInput';
import { RenderIcon } from '../pictures/RenderIcon';
import { P } from '../text/textStyles';
import { Theme } from '../theme/Theme';
import { called } from './calls';
import type { Piece } from './Piece';

/**
 * The number may be absent, and then `undefined` goes on to the `Theme` components as it is.
 */
interface InGroup {
  jury?: number;
}

/** A form. It redraws its `Theme.View` each time the text changes, as the forms of the app do. */
function Form({ jury }: InGroup) {
  const [text, setText] = useState('');
  return (
    <Theme.View jury={jury} style={styles.form}>
      <RenderInput aria-label="Fält" value={text} onChangeText={setText} style={styles.field} />
    </Theme.View>
  );
}

function Switches({ jury }: InGroup) {
  // One state drives both switches, so that one is on while the other is off. The second shows
  // `!isOn` and turns its answer round again: if `isOn` is true and the viewer turns the second
  // one on, it reports true, `turn(false)` runs and the first one goes off.
  const [isOn, turn] = useState(true);
  return (
    <View style={styles.row}>
      <Theme.Switch jury={jury} value={isOn} onValueChange={turn} />
      <Theme.Switch jury={jury} value={!isOn} onValueChange={(isOff) => turn(!isOff)} />
    </View>
  );
}

/**
 * Made once, outside `draw`, so that each drawing passes the same array. The `f` of the first
 * entry is the `value` that the `Theme.ButtonGroup` piece passes.
 */
const options = [
  { value: 'f', key: 'female', title: 'Kvinna' },
  { value: 'm', key: 'male', title: 'Man' },
  { value: 'x', key: 'no_such_key', title: 'Annat' },
];

export const themePieces: Piece[] = [
  {
    name: 'Theme.Button',
    inGroups: true,
    // All three buttons report under the same label, so a call doesn't tell which of them was
    // pressed.
    draw: (jury) => (
      <View style={styles.column}>
        <Theme.Button jury={jury} onPress={() => called('Theme.Button')}>
          Vanlig
        </Theme.Button>
        <Theme.Button jury={jury} inverted type="slim" onPress={() => called('Theme.Button')}>
          Omvänd
        </Theme.Button>
        <Theme.Button jury={jury} inverted frame type="slim" onPress={() => called('Theme.Button')}>
          Inramad
        </Theme.Button>
      </View>
    ),
  },
  {
    name: 'Theme.ProgressButton',
    inGroups: true,
    // Each button has its own label, so a call tells which one was pressed. The disabled button
    // has a handler as well: a call with `disabled` would show that a press got through.
    draw: (jury) => (
      <View style={styles.column}>
        <Theme.ProgressButton jury={jury} onPress={() => called('Theme.ProgressButton')}>
          Vanlig
        </Theme.ProgressButton>
        <Theme.ProgressButton jury={jury} frame type="slim" onPress={() => called('frame')}>
          Inramad
        </Theme.ProgressButton>
        <Theme.ProgressButton jury={jury} disabled type="slim" onPress={() => called('disabled')}>
          Stängd
        </Theme.ProgressButton>
      </View>
    ),
  },
  { name: 'Theme.View', inGroups: true, draw: (jury) => <Form jury={jury} /> },
  {
    name: 'Theme.WidgetBackground',
    inGroups: true,
    draw: (jury) => (
      <View style={styles.row}>
        <Theme.WidgetBackground jury={jury} style={styles.box} />
        <Theme.WidgetBackground jury={jury} type="light" style={styles.box} />
        <Theme.WidgetBackground jury={jury} type="light" paint="border" style={styles.box} />
      </View>
    ),
  },
  { name: 'Theme.Switch', inGroups: true, draw: (jury) => <Switches jury={jury} /> },
  {
    name: 'Theme.ButtonGroup',
    inGroups: true,
    // The `value` passed is fixed, so a choice is only reported and doesn't change it.
    draw: (jury) => (
      <Theme.ButtonGroup
        jury={jury}
        options={options}
        value="f"
        onSelected={(value) => called(`onSelected ${value}`)}
        containerStyle={styles.group}
      />
    ),
  },
  {
    name: 'Theme.Icon',
    inGroups: true,
    draw: (jury) => <Theme.Icon jury={jury} name="heart" size={32} />,
  },
  {
    name: 'Theme.Text',
    inGroups: true,
    draw: (jury) => <Theme.Text jury={jury}>Heja!</Theme.Text>,
  },
  {
    name: 'Theme.BackgroundImage',
    inGroups: true,
    // The text comes after the picture because later siblings are drawn on top of earlier ones.
    // White text goes with the dark variant.
    draw: (jury) => (
      <View style={styles.row}>
        <View style={styles.picture}>
          <Theme.BackgroundImage jury={jury} />
          <P>Ljus</P>
        </View>
        <View style={styles.picture}>
          <Theme.BackgroundImage jury={jury} dark />
          <P white>Mörk</P>
        </View>
      </View>
    ),
  },
  {
    name: 'Theme.HeartGlow',
    inGroups: true,
    isDark: true,
    draw: (jury) => <Theme.HeartGlow jury={jury} style={{ width: 160, height: 160 }} />,
  },
  {
    name: 'Theme.CloseButton',
    draw: () => (
      <View style={{ width: 80, height: 70 }}>
        <Theme.CloseButton onClickClose={() => called('onClickClose')} />
      </View>
    ),
  },
  {
    name: 'Theme.Icon.white',
    isDark: true,
    // The group number is fixed at -1 here, so this piece looks the same for every group. The
    // second icon gets its white from its style instead.
    draw: () => (
      <>
        <Theme.Icon jury={-1} name="heart" size={32} />
        <RenderIcon name="nr3" size={45} style={{ color: 'white' }} />
      </>
    ),
  },
];

/**
 * `box` needs its width and height, because the backgrounds that use it have no children to give
 * them a size.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  column: { gap: 8, alignItems: 'center' },
  form: { padding: 12, borderRadius: 8 },
  field: { width: 120 },
  box: { width: 40, height: 40, borderRadius: 8 },
  group: { gap: 8 },
  picture: { width: 120, height: 240, padding: 12 },
});
