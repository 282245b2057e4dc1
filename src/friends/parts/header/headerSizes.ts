import { headRoom, height, isPhone, rel, width } from '@/core/deviceMetrics';

const pictureHeight = Math.round(width / 1.378);
const isSmall = pictureHeight <= 275;

export const avatarSize = rel(isSmall ? 120 : 140);

const onPhone = {
  avatarTop: Math.max(rel(35), rel(40) - headRoom),
  profileHeight: pictureHeight + headRoom,
  editingHeight: isSmall ? rel(210) + headRoom : rel(270),
};
const onTablet = { avatarTop: rel(60), profileHeight: height / 3, editingHeight: height / 4 };

export const { avatarTop, profileHeight, editingHeight } = isPhone ? onPhone : onTablet;
