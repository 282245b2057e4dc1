import { Button, type ButtonProps } from '../../controls/Button';
import { useJuryColors, type GivenJury } from '../useJury';

export interface ThemeButtonProps extends Omit<ButtonProps, 'shadow' | 'underlayColor'> {
  jury?: GivenJury;
  /**
   * Gives the label the colour of the viewer group (`jury`). A `ThemeButton` then has no
   * background, and a `ThemeProgressButton` a white one.
   */
  inverted?: boolean;
  frame?: boolean;
}

export function ThemeButton({ jury, inverted, frame, style, ...rest }: ThemeButtonProps) {
  const { main, light, text } = useJuryColors(jury);
  const look = inverted
    ? { borderColor: text, color: main }
    : { borderColor: main, borderWidth: 2, backgroundColor: 'white' };
  const edge = frame && { borderColor: main, borderWidth: 2 };
  return <Button {...rest} underlayColor={light} style={[look, edge, style]} />;
}
