/*
 * Shows the prompt held in the store as a card, or a fixed notice while there is no connection. A
 * prompt goes away through `hidePrompt`, dispatched by its timer or by one of its buttons.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { putUserInNether } from '@/backend/userEvents';
import { DEFAULTS } from '@/core/defaults';
import { hidePrompt } from '@/core/lifeActions';
import { useAppSelector } from '@/core/useAppSelector';
import { useDispatch } from '@/core/useDispatch';
import { Button } from '@/ui/Button';
import { P } from '@/ui/textStyles';

/** The one dialog of the app, above everything else. */
export function Prompt() {
  const dispatch = useDispatch();
  const prompt = useAppSelector(({ life }) => life.prompt);
  const isConnected = useAppSelector(({ life }) => life.isConnected);

  useEffect(() => {
    // Without `timed`, or with 0, the prompt has no timer.
    if (!prompt?.timed) return;
    const timer = setTimeout(() => {
      if (prompt.type === 'error' && prompt.logout) dispatch(putUserInNether());
      dispatch(hidePrompt());
    }, prompt.timed * 1000);
    // A new prompt clears the timer of the one before, which would otherwise hide it too early.
    return () => clearTimeout(timer);
  }, [prompt, dispatch]);

  // The notice goes before any prompt. The timer keeps running behind it, so a timed prompt may be
  // over when the connection returns.
  if (!isConnected) {
    return (
      <View style={styles.card}>
        <P>{DEFAULTS.error.OFFLINE.text}</P>
      </View>
    );
  }
  if (!prompt) return null;
  const press = (call?: () => void) => {
    call?.();
    dispatch(hidePrompt());
  };
  // The text of a button is also its key, so the buttons of one prompt need different texts.
  return (
    <View style={styles.card} accessibilityRole="alert">
      <P>{prompt.mess}</P>
      {(prompt.children || []).map(({ text, call }) => (
        <Button key={text} onPress={() => press(call)}>
          {text}
        </Button>
      ))}
      {prompt.code && <P>{`Felkod: ${prompt.code}`}</P>}
      {prompt.closeable && <Button onPress={() => press()}>Stäng</Button>}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    top: '30%',
    left: 40,
    right: 40,
    padding: 20,
    gap: 12,
    borderRadius: 20,
    backgroundColor: 'white',
  },
});
