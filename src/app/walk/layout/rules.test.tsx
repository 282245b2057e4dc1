/*
 * Checks `faultsOf` against small screens that are rendered and laid out for the purpose. The
 * first table pairs an arrangement with the exact message it must bring up; the second holds
 * arrangements that come close to a fault but must bring up none. Both go through `faultsIn`,
 * which renders the content into a View as large as the phone, lays it out, collects the faults
 * and unmounts it again. The phone, the shared styles and the positions in the messages depend on
 * each other, so a changed size in one of them usually calls for new numbers in the others.
 */
import { render, screen } from '@testing-library/react-native/pure';
import type { ReactNode } from 'react';
import {
  Pressable,
  ScrollView,
  StyleSheet,
  Switch,
  Text,
  TouchableOpacity,
  View,
} from 'react-native';

import { iconCodes } from '@/assets/iconCodes';
import { Image } from '@/ui/pictures/Image';
import { namedDrawing } from '@/ui/pictures/namedDrawing';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { hostsOf } from './hosts';
import { createLayout } from './layout';
import { faultsOf } from './rules';

/**
 * Round numbers that make the cases easy to work out. The system's lower bar takes up the last 50
 * points, so it begins at 750. The notch is in the middle of the upper edge, so it spans 150 to
 * 250 across and 0 to 30 down.
 */
const PHONE = {
  width: 400,
  height: 800,
  bottom: 50,
  notch: { top: 0, width: 100, height: 30 },
};

/**
 * Many of these sizes are chosen for an edge of the phone. `button` with `low` spans 740 to 780
 * and so crosses the system's bar at 750. `bar` spans 700 to 800, which puts a `label` in it at
 * 760, below that edge, while a text without the margin starts at 700, above it. `moved` and
 * `beside` cancel each other out: -400 and 400 bring the content back to 0 on the screen, though
 * its parent spans -400 to 0. `veil` reaches down to 300 and thus covers a `button` at 100 to 140.
 */
const styles = StyleSheet.create({
  app: { width: 400, height: 800 },
  button: { position: 'absolute', top: 100, width: 100, height: 40 },
  low: { top: 740 },
  bar: { position: 'absolute', bottom: 0, width: 400, height: 100 },
  label: { marginTop: 60 },
  veil: { position: 'absolute', width: 400, height: 300 },
  gone: { display: 'none' },
  faded: { opacity: 0 },
  passive: { pointerEvents: 'none' },
  clip: { height: 0, overflow: 'hidden' },
  heading: { textAlign: 'center' },
  word: { marginTop: 100, fontSize: 40 },
  narrow: { width: 60 },
  high: { top: 50, fontSize: 7 },
  flat: { marginTop: 100, height: 20 },
  white: { backgroundColor: 'white' },
  icon: { fontFamily: 'icomoon', fontSize: 40 },
  disc: { marginTop: 100, width: 20, height: 20, alignItems: 'center' },
  row: { marginTop: 100, width: 200, flexDirection: 'row', overflow: 'hidden' },
  picture: { width: 80, height: 80, flexShrink: 1 },
  wide: { width: 160 },
  page: { height: 600 },
  fullPage: { height: 800 },
  longPage: { height: 740 },
  list: { flexGrow: 1 },
  moved: { width: 400, height: 800, transform: [{ translateX: -400 }] },
  beside: { left: 400, width: 400, height: 800 },
});

/**
 * Has no text inside, so the messages can take its name only from the label. `style` comes last in
 * the list, which lets `low` replace the `top` of 100.
 */
const Button = ({ name = 'Rösta', style }: { name?: string; style?: object }) => (
  <Pressable role="button" aria-label={name} style={[styles.button, style]} />
);

/**
 * Gives the messages for one arrangement. Each call creates its own layout and leaves nothing
 * mounted, so the cases don't depend on their order.
 */
async function faultsIn(content: ReactNode): Promise<string[]> {
  // The layout follows iOS here, whatever phone PHONE names, and edges fall on half points.
  const layOut = await createLayout({ os: 'ios', scale: 2 });
  // The wrapper needs its fixed height: without it, the View would be only as high as its content,
  // and `bottom: 0` in `bar` would no longer mean the lower edge of the screen.
  render(<View style={styles.app}>{content}</View>);
  // PHONE serves twice: as the room in which Yoga lays out the hosts, and as the screen whose bar
  // and notch the rules look at.
  const faults = faultsOf(layOut(hostsOf(screen.UNSAFE_root), PHONE), PHONE);
  // The `pure` entry of the testing library doesn't clean up after a test, so this has to. It
  // comes after `faultsOf`, because the places still refer to the mounted hosts.
  screen.unmount();
  return faults;
}

/** A list that, scrolled to its end, has this much free space below its last row. */
const list = (padding: number) => (
  <ScrollView contentContainerStyle={[styles.list, { paddingBottom: padding }]}>
    <View style={[styles.page, styles.fullPage]} />
    <Pressable role="button">
      <Text>Sist</Text>
    </Pressable>
  </ScrollView>
);

// Positions in the messages are those before any scrolling. In `list`, the button begins at 800,
// below a page as high as the screen, and at the end of the scrolling its lower edge stands at 800
// minus the padding. With 0 that is 800, under the system's bar; with 60 it is 740, clear of that
// bar but behind the app's own, which begins at 700; with 100 it is 700, clear of both. The
// squeezed picture follows from its row: 80 and 160 exceed 200 by 40, and only the picture may
// shrink, so it keeps 40.
test.each<{ what: string; content: ReactNode; fault: string }>([
  {
    what: 'a button under a view that takes its touches',
    content: (
      <>
        <Button />
        <View testID="veil" style={styles.veil} />
      </>
    ),
    fault: '"Rösta" is covered by the View "veil", at 0, 100',
  },
  {
    what: 'a list that has been moved out of its parent, where Android finds only buttons',
    content: (
      <View style={styles.moved}>
        <View style={styles.beside}>{list(100)}</View>
      </View>
    ),
    fault: '"Sist" gets no touch, because it is outside its parent, at 0, 0',
  },
  {
    what: 'a list in something that takes each touch',
    content: (
      <View testID="area" onStartShouldSetResponder={() => true} style={styles.app}>
        {list(100)}
      </View>
    ),
    fault: '"Sist" can\'t scroll, because "Sist" takes its touches, at 0, 0',
  },
  {
    what: "a button that reaches under the system's bar",
    content: <Button style={styles.low} />,
    fault: '"Rösta" lies under the system\'s lower bar, at 0, 740',
  },
  {
    what: 'the label of a control that fills the screen to its edge',
    content: (
      <Pressable role="tab" style={styles.bar}>
        <Text style={styles.label}>MER</Text>
      </Pressable>
    ),
    fault: '"MER" lies under the system\'s lower bar, at 0, 760',
  },
  {
    what: "the end of a list that can't be scrolled above the bar",
    content: list(0),
    fault: '"Sist" lies under the system\'s lower bar, at 0, 800',
  },
  {
    what: "the end of a list that stays under the app's own bar",
    content: (
      <>
        {list(60)}
        <View testID="menu" style={styles.bar} />
      </>
    ),
    fault: '"Sist" is covered by the View "menu", at 0, 800',
  },
  {
    what: 'the end of a page that is longer than its room, but no list',
    content: (
      <ScrollView scrollEnabled={false} contentContainerStyle={styles.fullPage}>
        <View style={styles.longPage} />
        <Pressable role="button">
          <Text>Fortsätt</Text>
        </Pressable>
        <View style={styles.page} />
      </ScrollView>
    ),
    fault: '"Fortsätt" lies under the system\'s lower bar, at 0, 740',
  },
  {
    what: 'a date without its weekday',
    content: <Text style={styles.label}>null 27 december</Text>,
    fault: '"null 27 december" shows a missing value, at 0, 60',
  },
  {
    what: 'a covered button without a role',
    content: (
      <>
        <TouchableOpacity aria-label="Rösta" style={styles.button} />
        <View testID="veil" style={styles.veil} />
      </>
    ),
    fault: '"Rösta" is covered by the View "veil", at 0, 100',
  },
  {
    what: 'a button whose role never reaches the phone',
    content: <TouchableOpacity role="button" aria-label="Rösta" />,
    fault: '"Rösta" has no role for a screen reader, at 0, 0',
  },
  {
    what: 'a switch whose name never reaches the phone',
    content: <Switch aria-label="Visa mina röster" />,
    fault: '"Visa mina röster" has no name for a screen reader, at 0, 0',
  },
  {
    what: 'a button in something that is read as one',
    content: (
      <Pressable role="link" style={styles.page}>
        <Text>Ny nivå</Text>
        <Button name="Stäng" />
      </Pressable>
    ),
    fault: '"Stäng" can\'t be reached within "Ny nivå", at 0, 100',
  },
  {
    what: 'a label that keeps back what others read',
    content: (
      <Pressable role="link" aria-label="Regnbron" style={styles.page}>
        <Text>Regnbron</Text>
        <Text>Final</Text>
      </Pressable>
    ),
    fault: '"Regnbron" has a label without "final", at 0, 0',
  },
  {
    what: 'a number to call that nobody hears',
    content: (
      <Text aria-label="Telefonrösta" style={styles.label}>
        099-111 22 07
      </Text>
    ),
    fault: '"Telefonrösta" has a label without "099", at 0, 60',
  },
  {
    what: 'a sign whose label nobody reads',
    content: <View role="img" aria-label="Stängd" style={styles.page} />,
    fault: '"Stängd" isn\'t read, because it isn\'t `accessible`, at 0, 0',
  },
  {
    what: 'a value that Android reads in place of the name',
    content: (
      <Pressable role="link" accessibilityValue={{ text: '45%' }}>
        <Text style={styles.label}>Årets artister</Text>
      </Pressable>
    ),
    fault: '"Årets artister" has a label without "årets", at 0, 0',
  },
  {
    what: 'a sign that Android leaves out of its button',
    content: (
      <Pressable role="button" style={styles.page}>
        <View accessible role="img" aria-label="tuvatjo" />
        <Text>23 h</Text>
      </Pressable>
    ),
    fault: '"tuvatjo" isn\'t read with "23 h", at 0, 0',
  },
  {
    what: 'a sign whose text Android reads too',
    content: (
      <View collapsable={false} role="img" aria-label="2 rätt" style={styles.page}>
        <Text>2</Text>
      </View>
    ),
    fault: '"2 rätt" is read twice, at 0, 0',
  },
  {
    what: 'a control that an iPhone takes for a picture',
    content: <View accessible role="slider" aria-label="Födelseår" style={styles.page} />,
    fault: '"Födelseår" can\'t be adjusted by a screen reader, at 0, 0',
  },
  {
    what: 'a row of tabs that phones put beside its tabs',
    content: (
      <View role="tablist" style={[styles.flat, styles.white]}>
        <Pressable role="tab" />
      </View>
    ),
    fault: 'a View has its children beside it, at 0, 100',
  },
  {
    what: "a dialog that VoiceOver's gesture for back can't close",
    content: <View aria-modal aria-label="Reaktioner" onAccessibilityEscape={() => {}} />,
    fault: '"Reaktioner" has its children beside it, at 0, 0',
  },
  {
    what: 'a heading behind the camera',
    content: <Text style={styles.heading}>Inställningar</Text>,
    fault: '"Inställningar" lies behind the notch, at 0, 0',
  },
  {
    what: 'a word that is wider than its room',
    content: <Text style={[styles.word, styles.narrow]}>Hjärta</Text>,
    fault: '"Hj ärt a" is broken within a word, at 0, 100',
  },
  {
    what: 'a text that is higher than its box',
    content: <Text style={[styles.word, styles.flat]}>Hjärta</Text>,
    fault: '"Hjärta" is 110 by 48 in a box of 400 by 20, at 0, 100',
  },
  {
    what: 'an icon that its holder squeezes',
    content: (
      <View style={styles.disc}>
        <Text style={styles.icon}>{String.fromCodePoint(iconCodes.heart)}</Text>
      </View>
    ),
    fault: '"icon heart" is 40 by 40 in a box of 20 by 20, at 0, 100',
  },
  {
    what: 'a picture that its row squeezes',
    content: (
      <View style={styles.row}>
        <Image style={styles.picture} />
        <View style={styles.wide} />
      </View>
    ),
    fault: 'a picture is squeezed to 40 by 80, at 0, 100',
  },
])('finds $what', async ({ content, fault }) => {
  // `toContain` compares whole entries, so wording and position must both match. Other messages
  // may stand beside the expected one: a case shows that its fault is found, not that it is the
  // only one.
  expect(await faultsIn(content)).toContain(fault);
});

// Several cases repeat an arrangement from the first table with one thing changed, such as a veil
// that lets touches through. The clipped row starts at 700, right behind the app's bar, but the
// content is over 1300 high in a room of 800, so it can be scrolled up by more than 500. The
// narrow text ends at 60, well before the notch at 150. The 80 shortened texts are 20 to 99 wide,
// so the cut falls at many different points; at about 8.5 points a line, they run from 50 to about
// 730 and stay clear of notch and bar.
test.each<{ what: string; content: ReactNode }>([
  {
    what: 'a drawing with a name, in a button and beside it',
    content: (
      <>
        <Pressable role="button" style={styles.bar}>
          <View {...namedDrawing('2 rätt')} />
        </Pressable>
        <View {...namedDrawing('2 rätt')} style={styles.narrow}>
          <Text aria-hidden>2</Text>
        </View>
      </>
    ),
  },
  {
    what: 'a row of tabs that is more than a place for them',
    content: (
      <View role="tablist" collapsable={false} style={styles.flat}>
        <Pressable role="tab" aria-label="Chatt" />
      </View>
    ),
  },
  {
    what: 'a cover that lets touches through, or is gone',
    content: (
      <>
        <Button />
        <View style={[styles.veil, styles.passive]} />
        <View style={[styles.veil, styles.gone]} />
      </>
    ),
  },
  {
    what: 'a menu that the viewer has opened',
    content: (
      <>
        <Button />
        <View>
          <View style={styles.veil} />
          <Pressable role="button" aria-label="GRUPPER" aria-expanded style={styles.bar} />
        </View>
      </>
    ),
  },
  {
    what: 'a banner that passes',
    content: (
      <>
        <Button />
        <View role="alert" style={styles.veil} />
      </>
    ),
  },
  {
    what: 'a message with an action for a long press, and the name of a group of buttons',
    content: (
      <View role="group" aria-label="Mina vänner">
        <Pressable accessibilityActions={[{ name: 'longpress', label: 'Reagera' }]}>
          <Text style={styles.narrow}>Hej</Text>
        </Pressable>
      </View>
    ),
  },
  {
    what: 'a label that says more than a text that is cut off, and a hint that says the rest',
    content: (
      <Pressable
        role="button"
        aria-label="Regnbron, Nova Lindvind"
        accessibilityHint="Öppnar sidan"
        style={[styles.narrow, styles.label]}
      >
        <Text numberOfLines={1}>Nova Lindvind</Text>
        <Text>Öppnar sidan</Text>
      </Pressable>
    ),
  },
  {
    what: 'a button that is out of reach on purpose',
    content: (
      <>
        <View aria-hidden>
          <Button />
        </View>
        <View style={styles.veil} />
      </>
    ),
  },
  {
    what: "a control that goes on under the system's bar, with its label above",
    content: (
      <Pressable role="tab" style={styles.bar}>
        <Text>MER</Text>
      </Pressable>
    ),
  },
  { what: 'a list that can be scrolled above the bar', content: list(100) },
  {
    what: 'a clipped row that can be scrolled clear of the bar',
    content: (
      <>
        <ScrollView>
          <View style={styles.page} />
          <View style={styles.row}>
            <Pressable role="button">
              <Text>Rad</Text>
            </Pressable>
          </View>
          <View style={styles.page} />
        </ScrollView>
        <View style={styles.bar} />
      </>
    ),
  },
  {
    what: 'a text that nobody can see',
    content: (
      <>
        <Text style={styles.faded}>Hej</Text>
        <View style={styles.clip}>
          <Text style={styles.heading}>Hej</Text>
        </View>
      </>
    ),
  },
  {
    what: "the kit's icon in a holder that is smaller",
    content: (
      <View style={styles.disc}>
        <RenderIcon name="heart" size={40} />
      </View>
    ),
  },
  { what: 'a text beside the camera', content: <Text style={styles.narrow}>Hej</Text> },
  {
    what: 'a text that is shortened on purpose, wherever that cuts it',
    content: Array.from({ length: 80 }, (_, index) => (
      <Text key={index} numberOfLines={1} style={[styles.high, { width: 20 + index }]}>
        Hej på dig
      </Text>
    )),
  },
])('takes no offence at $what', async ({ content }) => {
  // The whole list has to be empty, so each case is held against all the rules and not just the
  // one it was written for. A new or stricter rule can therefore fail cases here that seem to have
  // nothing to do with it.
  expect(await faultsIn(content)).toEqual([]);
});
