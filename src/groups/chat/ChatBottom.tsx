/*
 * Shows a growing text field with a send button beside it. The text and the sending belong to
 * `useMessageField`; this component derives from them whether the button is enabled, pale or
 * hidden, and whether a warning about the length appears. A text that is too long stays in the
 * field, so the writer can shorten it.
 */
import { useRef, type ComponentRef } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { keyboard } from '@/device/keyboard/keyboard';
import { keepsFieldFocused } from '@/device/keyboard/keepsFieldFocused';
import { isByHand } from '@/device/touch/isByHand';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { GrowingInput } from '@/ui/fields/GrowingInput';
import type { TextInput } from '@/ui/fields/TextInput';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Aloud } from '@/ui/text/Aloud';
import { B } from '@/ui/text/textStyles';
import { useJuryColors } from '@/ui/theme/useJury';
import { useMessageField } from './useMessageField';

interface Props {
  groupId: string;
  style?: StyleProp<ViewStyle>;
}

/** The field to write a message, and the button to send it. */
export function ChatBottom({ groupId, style }: Props) {
  const t = useTexts('group.chat');
  const { main } = useJuryColors();
  const { text, type, send, isSending, isChanged } = useMessageField(groupId);
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  // Exactly 2000 is still allowed, and 2003 gives a warning about 3. `length` counts UTF-16 units,
  // so most emoji count as two or more.
  const excess = text.length - LONGEST_MESSAGE;
  // Spaces alone can't be sent. The button is visible then, but pale, because hiding it depends on
  // the untrimmed text.
  const sendDisabled = isSending || !isChanged || !text.trim() || excess > 0;

  return (
    <View style={[styles.bar, style]}>
      <View style={styles.holder}>
        {excess > 0 && (
          <Aloud>
            <B style={styles.tooLong}>
              {t('too_long', 'Meddelandet är {{number}} tecken för långt.', { number: excess })}
            </B>
          </Aloud>
        )}
        <GrowingInput
          ref={field}
          hint={t('type_message', 'Skriv meddelande')}
          color={main}
          value={text}
          onChangeText={type}
          style={[styles.text, isSending && styles.onItsWay]}
        />
      </View>
      <View style={styles.place}>
        {/*
         * Without text, the button is only hidden (`gone`). If it were mounted with the first
         * letter, it would ignore presses for a moment, as every new button does.
         */}
        <Pressable
          role="button"
          aria-label={t('send', 'Skicka')}
          disabled={sendDisabled}
          onPress={(press) => {
            // Pressing by hand closes the keyboard. After another kind of press, the focus goes to
            // the field, so that the writer can go on from there.
            if (isByHand(press)) keyboard.dismiss();
            // The button disappears, and with it the focus.
            else field.current?.focus();
            send();
          }}
          style={[
            styles.button,
            { borderColor: main },
            sendDisabled && styles.pale,
            !text && styles.gone,
          ]}
          {...keepsFieldFocused}
        >
          <RenderIcon name="paper-plane" size={22} color={main} style={styles.plane} />
        </Pressable>
      </View>
    </View>
  );
}

/**
 * These constants stand below the component that uses `LONGEST_MESSAGE`. That works because the
 * component runs after the whole module has been evaluated.
 */
const LONGEST_MESSAGE = 2000;
const BUTTON = 46;
/**
 * The height of one line of text. `maxHeight` counts in it as well, so the field stops growing at
 * five whole lines.
 */
const LINE = rel(24);
const MOST_LINES = 5;

/**
 * The margins of `holder` make a field with one line as high as the button: with a line of 24 they
 * are 11 each, and 11 + 24 + 11 is 46. When the field grows, `flex-end` keeps the button at the
 * bottom.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 8,
    paddingVertical: 6,
    paddingLeft: rel(20),
    paddingRight: rel(12),
    borderTopLeftRadius: rel(20),
    borderTopRightRadius: rel(20),
    backgroundColor: 'white',
  },
  holder: { flex: 1, marginVertical: (BUTTON - LINE) / 2 },
  text: {
    maxHeight: MOST_LINES * LINE,
    fontSize: rel(18),
    lineHeight: LINE,
    color: baseColors.black,
  },
  tooLong: { fontSize: 14, color: baseColors.black },
  onItsWay: { color: baseColors.gray },
  place: { width: BUTTON, height: BUTTON },
  button: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: BUTTON / 2,
  },
  // Without these margins, the plane doesn't look centred.
  plane: { marginTop: 2, marginRight: 2 },
  pale: { opacity: 0.5 },
  gone: { display: 'none' },
});
