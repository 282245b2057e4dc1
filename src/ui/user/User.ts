import { UserBackgroundImage } from './UserBackgroundImage';
import { UserFrame } from './UserFrame';

/** Pictures that users have chosen for their profile. */
export const User = { BackgroundImage: UserBackgroundImage, Frame: UserFrame };
