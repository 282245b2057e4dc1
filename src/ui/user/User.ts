import { UserBackgroundImage } from './UserBackgroundImage';
import { UserFrame } from './UserFrame';

/** Pictures that a user has chosen for the own profile. */
export const User = { BackgroundImage: UserBackgroundImage, Frame: UserFrame };
