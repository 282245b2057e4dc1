/*
 * Fills a `CarouselPanel` with three cards, each a translated title above or beside a bundled
 * picture. It keeps no state of its own: the button for the last card calls `close`, which the
 * parent passes in, and there is neither a link to decline nor a sheet.
 */
import { useTexts } from '@/core/texts/texts';
import { CarouselPanel } from './CarouselPanel';
import { profileCard } from './cardSizes';

/** Introduces the profile page, the avatar and the themes. */
export function Slide1({ close }: { close: () => void }) {
  const t = useTexts('onboarding.carousel_1');
  const slides = [
    {
      title: t('slide1', 'Piffa till din profilsida'),
      picture: require('../../assets/img/onboarding/profile/1.jpg'),
    },
    {
      title: t('slide2', 'Skapa din avatar av miljontals kombinationer'),
      picture: require('../../assets/img/onboarding/profile/2.jpg'),
    },
    {
      title: t('slide3', 'Välj bland olika teman och visa din unika stil'),
      picture: require('../../assets/img/onboarding/profile/3.jpg'),
    },
  ];
  return (
    <CarouselPanel
      slides={slides}
      size={profileCard}
      next={t('btn_continue', 'Fortsätt')}
      last={{ label: t('btn_close', 'Stäng'), onPress: close }}
    />
  );
}
