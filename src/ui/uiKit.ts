/** The kit, as screens take it. */
export { ArtistImage } from './ArtistImage';
export { AvatarImage } from './AvatarImage';
export { Button } from './Button';
export { CheckBox } from './CheckBox';
export { ErrorBoundary } from './ErrorBoundary';
export { HandleFriendsInfo } from './HandleFriendsInfo';
export { Loader } from './Loader';
export { RenderBackground as Background } from './RenderBackground';
export { RenderIcon as Icon } from './RenderIcon';
export { RenderInput as Input } from './RenderInput';
export { RenderTouchable as Touchable } from './RenderTouchable';
export { SectionHeadline } from './SectionHeadline';
export { B, Footnote, H1, H2, H3, H4, I, Label, P, Small } from './textStyles';
export { TopTabs } from './TopTabs';
export { Theme } from './Theme';
export { User } from './User';
