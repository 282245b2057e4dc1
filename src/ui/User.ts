import { UserBackgroundImage } from './user/UserBackgroundImage';
import { UserFrame } from './user/UserFrame';

/** Pictures that a user has chosen for the own profile. */
export const User = { BackgroundImage: UserBackgroundImage, Frame: UserFrame };
