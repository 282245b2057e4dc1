import { headRoom, height, isPhone, rel, width } from '@/core/deviceMetrics';

const pictureHeight = Math.round(width / 1.378);
const isSmall = pictureHeight <= 275;

export const avatarSize = rel(isSmall ? 120 : 140);

const onPhone = {
  avatarTop: Math.max(rel(35), rel(40) - headRoom),
  profileHeight: pictureHeight + headRoom,
  editingHeight: isSmall ? rel(210) + headRoom : rel(270),
};
const onTablet = {
  avatarTop: rel(60),
  // An unfolded phone counts as a tablet, but a third of its height has no room for the name.
  profileHeight: Math.max(height / 3, rel(320)),
  editingHeight: height / 4,
};

export const { avatarTop, profileHeight, editingHeight } = isPhone ? onPhone : onTablet;
