/*
 * Draws a text field of the account form and, if there is an error, a line with a warning sign and
 * the message below it.
 */
import { StyleSheet, type TextInputProps } from 'react-native';

import { baseColors } from '@/ui/colorStyles';
import { TextInput } from '@/ui/fields/TextInput';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Aloud } from '@/ui/text/Aloud';
import { B } from '@/ui/text/textStyles';
import { fieldStyles } from './fieldStyles';

/**
 * The caller's props are spread first, so the ones set here win, including style. A missing or
 * empty error leaves the field in its normal look.
 */
export const AccountTextInput = ({ error, ...input }: TextInputProps & { error?: string }) => (
  <>
    <TextInput
      {...input}
      aria-invalid={!!error}
      autoCorrect={false}
      returnKeyType="done"
      style={[fieldStyles.box, fieldStyles.value, !!error && styles.wrong]}
    />
    {!!error && (
      <Aloud style={fieldStyles.line}>
        <RenderIcon name="warning" size={23} />
        <B style={styles.error}>{error}</B>
      </Aloud>
    )}
  </>
);

const styles = StyleSheet.create({
  wrong: { borderColor: '#DDED0B', backgroundColor: 'white' },
  error: { flex: 1, fontSize: 16, color: baseColors.black },
});
