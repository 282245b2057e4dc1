import { height, isiPhoneX, isPhone, rel, width } from '@/core/deviceMetrics';

const pictureHeight = Math.round(width / 1.378);
const isSmall = pictureHeight <= 275;

export const avatarSize = rel(isSmall ? 120 : 140);

/** How far a notch moves a header's content down. */
export const notchRoom = isiPhoneX ? rel(40) : 0;

const onPhone = {
  avatarTop: rel(isiPhoneX ? 35 : 40),
  profileHeight: pictureHeight + (isiPhoneX ? 60 : 0),
  editingHeight: rel(isiPhoneX ? 230 : isSmall ? 210 : 270),
};
const onTablet = { avatarTop: rel(60), profileHeight: height / 3, editingHeight: height / 4 };

export const { avatarTop, profileHeight, editingHeight } = isPhone ? onPhone : onTablet;
