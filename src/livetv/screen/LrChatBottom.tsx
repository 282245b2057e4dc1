import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, View, type GestureResponderEvent } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

import { rel } from '@/core/deviceMetrics';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { keyboard } from '@/device/keyboard/keyboard';
import { screenReader } from '@/device/screen/screenReader';
import { isByHand } from '@/device/touch/isByHand';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { GrowingInput } from '@/ui/fields/GrowingInput';
import type { TextInput } from '@/ui/fields/TextInput';
import { useOutgoingText } from '@/ui/fields/useOutgoingText';
import { forAWhile } from '@/ui/motion';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Aloud } from '@/ui/text/Aloud';
import { H3 } from '@/ui/text/textStyles';
import { useJuryColors } from '@/ui/theme/useJury';
import { sendLRMessage } from '../state/sendLRMessage';

const [FADE, STAY] = [1000, 2000];
const [LOWEST, HIGHEST] = [41, 4 * rel(26)];

/** The text in the field. It stays there until the live blog has accepted it. */
function useQuestion(stream: string, onFailure: () => void) {
  const dispatch = useDispatch();
  const outgoing = useOutgoingText();
  const { text } = outgoing;
  const [taken, setTaken] = useState(0);
  /**
   * Stands for the question that is on its way. While it is set, the viewer can't send, so that the
   * same question doesn't go out twice. Typing resets it: the text is another question then.
   */
  const [asked, setAsked] = useState<object>();
  /**
   * Whether the keyboard stays open when the live blog answers. It does if the viewer has typed
   * again, has sent with a key, or has left this screen and may be typing on another one.
   */
  const keepsKeyboard = useRef(false);
  useEffect(() => () => void (keepsKeyboard.current = true), []);
  const field = useRef<ComponentRef<typeof TextInput>>(null);

  async function send(press: GestureResponderEvent) {
    if (!stream) return;
    const question = {};
    keepsKeyboard.current = !isByHand(press);
    // The button can't keep the focus, because it is disabled until the viewer types again.
    if (keepsKeyboard.current) field.current?.focus();
    setAsked(question);
    const isTaken = await outgoing.send((typed) => dispatch(sendLRMessage(stream, typed)));
    setAsked((last) => (last === question ? undefined : last));
    if (!keepsKeyboard.current) keyboard.dismiss();
    if (isTaken) setTaken((count) => count + 1);
    else onFailure();
  }

  function type(typed: string) {
    keepsKeyboard.current = true;
    setAsked(undefined);
    outgoing.type(typed);
  }

  return { field, text, type, send, taken, canSend: !asked && !!text.trim() };
}

/**
 * Shows a thank-you for a while, each time the live blog has accepted a question. `taken` counts
 * these questions.
 */
function Receipt({ taken }: { taken: number }) {
  const t = useTexts('chat.livrum');
  const [thanked, setThanked] = useState(0);
  const opacity = useSharedValue(0);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  useEffect(() => {
    if (!taken) return;
    opacity.set(forAWhile({ fadeIn: FADE, stay: STAY, fadeOut: FADE }));
    const timer = setTimeout(() => setThanked(taken), FADE + STAY + FADE);
    return () => clearTimeout(timer);
  }, [taken, opacity]);

  if (thanked === taken) return null;
  return (
    <Animated.View style={[styles.receipt, fading]}>
      <Aloud>
        <H3>{t('question_sent', 'Din fråga syns snart!\nVi ska bara kika på den först 👀')}</H3>
      </Aloud>
    </Animated.View>
  );
}

/** The box to send questions to a live blog. */
export function LrChatBottom({ stream }: { stream: string }) {
  const t = useTexts('chat.livrum');
  const { main } = useJuryColors();
  const { field, text, type, send, taken, canSend } = useQuestion(stream, () =>
    screenReader.say(t('not_sent', 'Frågan kunde inte skickas.')),
  );

  return (
    <View style={styles.bar}>
      <Receipt taken={taken} />
      <View style={styles.border}>
        <GrowingInput
          ref={field}
          hint={t('type_here', 'Skriv här')}
          color={main}
          value={text}
          onChangeText={type}
          style={styles.field}
        />
      </View>
      <Pressable
        role="button"
        aria-label={t('send', 'Skicka')}
        disabled={!canSend}
        onPress={send}
        style={[styles.send, canSend && [styles.ready, { borderColor: main }]]}
      >
        <RenderIcon name="paper-plane" size={20} color={canSend ? main : baseColors.gray} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 10,
    paddingVertical: 20,
    paddingHorizontal: 12,
    borderTopWidth: 1,
    borderColor: baseColors.darkgray,
  },
  border: { flex: 1, marginBottom: 1, borderWidth: 1, borderRadius: 8, borderColor: 'gray' },
  field: {
    minHeight: LOWEST,
    maxHeight: HIGHEST,
    paddingHorizontal: 10,
    paddingVertical: (LOWEST - rel(26)) / 2,
    color: 'white',
    fontSize: rel(20),
    lineHeight: rel(26),
  },
  send: {
    width: 46,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    backgroundColor: baseColors.darkgray,
  },
  ready: { borderWidth: 2, backgroundColor: 'white' },
  receipt: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: '100%',
    minHeight: 70,
    justifyContent: 'center',
    backgroundColor: 'white',
  },
});
