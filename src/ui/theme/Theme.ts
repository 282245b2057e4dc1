import { ThemeBackgroundImage } from './ThemeBackgroundImage';
import { ThemeButton } from './ThemeButton';
import { ThemeButtonGroup } from './ThemeButtonGroup';
import { ThemeCloseButton } from './ThemeCloseButton';
import { ThemeHeartGlow } from './ThemeHeartGlow';
import { ThemeIcon } from './ThemeIcon';
import { ThemeProgressButton } from './ThemeProgressButton';
import { ThemeSwitch } from './ThemeSwitch';
import { ThemeText } from './ThemeText';
import { ThemeView } from './ThemeView';
import { ThemeWidgetBackground } from './ThemeWidgetBackground';

/** Widgets in the colours of a viewer group: the one they are given, else the signed-in viewer's. */
export const Theme = {
  Button: ThemeButton,
  HeartGlow: ThemeHeartGlow,
  ProgressButton: ThemeProgressButton,
  View: ThemeView,
  WidgetBackground: ThemeWidgetBackground,
  Switch: ThemeSwitch,
  ButtonGroup: ThemeButtonGroup,
  Icon: ThemeIcon,
  BackgroundImage: ThemeBackgroundImage,
  Text: ThemeText,
  CloseButton: ThemeCloseButton,
};
