import { ThemeBackgroundImage } from './widgets/ThemeBackgroundImage';
import { ThemeButton } from './widgets/ThemeButton';
import { ThemeButtonGroup } from './widgets/ThemeButtonGroup';
import { ThemeCloseButton } from './widgets/ThemeCloseButton';
import { ThemeHeartGlow } from './widgets/ThemeHeartGlow';
import { ThemeIcon } from './widgets/ThemeIcon';
import { ThemeProgressButton } from './widgets/ThemeProgressButton';
import { ThemeSwitch } from './widgets/ThemeSwitch';
import { ThemeText } from './widgets/ThemeText';
import { ThemeView } from './widgets/ThemeView';
import { ThemeWidgetBackground } from './widgets/ThemeWidgetBackground';

/** Widgets in the colours of a viewer group: the given one, or that of the signed-in viewer. */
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
