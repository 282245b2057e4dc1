import { ThemeBackgroundImage } from './theme/ThemeBackgroundImage';
import { ThemeButton } from './theme/ThemeButton';
import { ThemeButtonGroup } from './theme/ThemeButtonGroup';
import { ThemeCloseButton } from './theme/ThemeCloseButton';
import { ThemeHeartGlow } from './theme/ThemeHeartGlow';
import { ThemeIcon } from './theme/ThemeIcon';
import { ThemeProgressButton } from './theme/ThemeProgressButton';
import { ThemeSwitch } from './theme/ThemeSwitch';
import { ThemeText } from './theme/ThemeText';
import { ThemeView } from './theme/ThemeView';
import { ThemeWidgetBackground } from './theme/ThemeWidgetBackground';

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
