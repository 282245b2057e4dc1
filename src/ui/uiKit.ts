/** The kit, as screens take it. */
export { ArtistImage } from './pictures/ArtistImage';
export { AvatarImage } from './pictures/AvatarImage';
export { Button } from './controls/Button';
export { CheckBox } from './controls/CheckBox';
export { ErrorBoundary } from './status/ErrorBoundary';
export { HandleFriendsInfo } from './status/HandleFriendsInfo';
export { Loader } from './status/Loader';
export { RenderBackground as Background } from './pictures/RenderBackground';
export { RenderIcon as Icon } from './pictures/RenderIcon';
export { RenderInput as Input } from './controls/RenderInput';
export { RenderTouchable as Touchable } from './controls/RenderTouchable';
export { SectionHeadline } from './text/SectionHeadline';
export { B, Footnote, H1, H2, H3, H4, I, Label, P, Small } from './text/textStyles';
export { TopTabs } from './controls/TopTabs';
export { Theme } from './theme/Theme';
export { User } from './user/User';
