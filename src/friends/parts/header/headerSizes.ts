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
  // An unfolded phone counts as a tablet, but it is too low for a part of its height to hold the
  // name, or the avatar's face.
  profileHeight: Math.max(height / 3, rel(320)),
  editingHeight: Math.max(height / 4, rel(270)),
};

export const { avatarTop, profileHeight, editingHeight } = isPhone ? onPhone : onTablet;
