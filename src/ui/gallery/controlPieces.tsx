/*
 * Defines the gallery's samples of icons, inputs, buttons and status views. Each `draw` builds its
 * elements when the gallery renders, so importing the list draws nothing. Handlers report to
 * `called`, whose latest entry the gallery's bar shows, and that is how a press on a sample
 * becomes visible.
 */
import { StyleSheet, View } from 'react-native';

import { iconCodes, type IconName } from '@/assets/iconCodes';
import { Button } from '../controls/Button';
import { baseColors } from '../colorStyles';
import { CheckBox } from '../fields/CheckBox';
import { RenderInput } from '../fields/RenderInput';
import { ErrorBoundary } from '../status/ErrorBoundary';
import { HandleFriendsInfo } from '../status/HandleFriendsInfo';
import { RenderBackground } from '../pictures/RenderBackground';
import { RenderIcon } from '../pictures/RenderIcon';
import { RenderTouchable } from '../controls/RenderTouchable';
import { SectionHeadline } from '../text/SectionHeadline';
import { H3, P } from '../text/textStyles';
import { called } from './calls';
import { Case } from './Case';
import type { Piece } from './Piece';

/**
 * Returns a handler rather than calling one, so `press('slim')` can be passed during render and
 * notes the call only when pressed. It also drops the handler's arguments.
 */
const press = (name: string) => () => called(name);

/**
 * Throws while rendering, because an error boundary doesn't catch errors from event handlers. The
 * `never` type still lets it be used as a component.
 */
function Broken(): never {
  throw new Error('This sample breaks on purpose.');
}

/**
 * The order here is the order in the gallery. A name must be unique among all pieces, since the
 * gallery uses it as the React key and matches it against the wanted name.
 */
export const controlPieces: Piece[] = [
  {
    name: 'Icon',
    // A new entry in `iconCodes` shows up here without a change. `Object.keys` gives plain
    // strings, hence the casts. Each icon appears at two sizes, the smaller one with a colour set,
    // to compare it with the default.
    draw: () =>
      Object.keys(iconCodes).map((name) => (
        <View key={name} style={styles.icon}>
          <RenderIcon name={name as IconName} size={30} />
          <RenderIcon name={name as IconName} size={15} color={baseColors.purple} />
          <P style={styles.iconName}>{name}</P>
        </View>
      )),
  },
  {
    name: 'Background',
    // The heading is there to show that children are drawn on top of the background. The style
    // gives a fixed height, so the sample doesn't depend on the height of its content.
    draw: () => (
      <RenderBackground style={styles.background}>
        <H3>Ovanpå bakgrunden</H3>
      </RenderBackground>
    ),
  },
  {
    name: 'Input',
    // The label names the field for accessibility, apart from the placeholder. There is no
    // handler, so typing here leaves the bar's line as it was.
    draw: () => <RenderInput aria-label="Namn" placeholder="Ditt namn" style={styles.input} />,
  },
  {
    name: 'CheckBox',
    // The first box reports the value it hands to `onChange`. As the value is part of the text,
    // true and false are counted apart. The second has neither `checked` nor a handler, and shows
    // another colour and size.
    draw: () => (
      <>
        <CheckBox checked onChange={(isChecked) => called(`CheckBox ${isChecked}`)} />
        <CheckBox color={baseColors.green} size={24} />
      </>
    ),
  },
  {
    name: 'SectionHeadline',
    // `width: '100%'` gives the headline a line of its own in the wrapping row of samples.
    draw: () => (
      <SectionHeadline
        icon={<RenderIcon name="star" color={baseColors.orange} />}
        style={styles.headline}
      >
        Mina favoriter
      </SectionHeadline>
    ),
  },
  {
    name: 'Button',
    // `as const` keeps the types as literals, which `type` needs; a plain array would widen them
    // to string. The cases after them show one property at a time, named after it. The disabled
    // button has a handler too, so a press that got through would show in the bar.
    draw: () => (
      <>
        {(['regular', 'long', 'longslim', 'slim'] as const).map((type) => (
          <Case key={type} name={type}>
            <Button
              type={type}
              style={styles.button}
              shadow={baseColors.purple}
              onPress={press(type)}
            >
              Rösta
            </Button>
          </Case>
        ))}
        <Case name="lockOnClick">
          <Button lockOnClick style={styles.button} onPress={press('lockOnClick')}>
            En gång
          </Button>
        </Case>
        <Case name="disabled">
          <Button disabled shadow={baseColors.purple} onPress={press('disabled')}>
            Stängd
          </Button>
        </Case>
        <Case name="notText">
          <Button
            notText={styles.row}
            aria-label="Sök"
            style={styles.button}
            onPress={press('notText')}
          >
            <RenderIcon name="search" />
          </Button>
        </Case>
        <Case name="style">
          <Button
            style={{ fontSize: 20, color: 'red', marginTop: 8, paddingLeft: 30 }}
            onPress={press('style')}
          >
            Egen stil
          </Button>
        </Case>
      </>
    ),
  },
  {
    name: 'ErrorBoundary',
    // The case lies outside the boundary, so its name stays when the content fails. Its fixed size
    // gives whatever the boundary shows instead a frame to fill.
    draw: () => (
      <Case name="Trasigt innehåll" size={{ width: 360, height: 360 }}>
        <ErrorBoundary>
          <Broken />
        </ErrorBoundary>
      </Case>
    ),
  },
  {
    name: 'HandleFriendsInfo',
    // Each state gets a frame of its own size, because `Case` otherwise lets its content decide
    // the height.
    draw: () => (
      <>
        <Case name="lockDown 0" size={{ width: 360, height: 240 }}>
          <HandleFriendsInfo lockDown={0} />
        </Case>
        <Case name="lockDown 1" size={{ width: 360, height: 240 }}>
          <HandleFriendsInfo lockDown={1} />
        </Case>
        <Case name="haveFriends" size={{ width: 360, height: 240 }}>
          <HandleFriendsInfo haveFriends isVote />
        </Case>
      </>
    ),
  },
  {
    name: 'Touchable',
    // An `activeOpacity` as low as 0.1 makes the pressed look easy to see.
    draw: () => (
      <RenderTouchable
        role="button"
        activeOpacity={0.1}
        style={styles.touchable}
        onPress={press('Touchable')}
      >
        <H3>Tryck</H3>
      </RenderTouchable>
    ),
  },
];

/**
 * The buttons and the touchable get a background here, so that their area stands out from the
 * white section.
 */
const styles = StyleSheet.create({
  icon: { width: 78, alignItems: 'center', gap: 6 },
  iconName: { fontSize: 10, lineHeight: 12 },
  background: { height: 200, alignItems: 'center', justifyContent: 'center' },
  input: { width: 300 },
  headline: { width: '100%' },
  button: { backgroundColor: baseColors.lightgray },
  row: { flexDirection: 'row' },
  touchable: { padding: 24, borderRadius: 12, backgroundColor: baseColors.lightblue },
});
