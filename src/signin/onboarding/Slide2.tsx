/*
 * Fills a `CarouselPanel` with three cards and leads from the last one to a form in a
 * `BottomSheet`. The button for the last card only opens the sheet. The parent's `close` ends the
 * carousel, either through the link to decline or once `AddZip` calls `isDone`.
 */
import { useState } from 'react';

import { useTexts } from '@/core/texts/texts';
import { AddZip } from './AddZip';
import { BottomSheet } from './BottomSheet';
import { CarouselPanel } from './CarouselPanel';
import { featureCard } from './cardSizes';

/** Introduces the predictions, and asks for the postal code, to show who predicts best nearby. */
export function Slide2({ close }: { close: () => void }) {
  const t = useTexts('onboarding.carousel_2');
  // Closing the sheet only sets this back to false, so the viewer returns to the cards and can
  // still decline or open it again. While it is false, `AddZip` isn't mounted.
  const [isOpen, setOpen] = useState(false);
  const slides = [
    {
      title: t('slide1', 'Tippa resultatet i Raverividize tävlingar'),
      picture: require('../../assets/img/onboarding/predictions/1.jpg'),
    },
    {
      title: t('slide2', 'Se vem som tippar\nbäst i din kommun'),
      picture: require('../../assets/img/onboarding/predictions/2.jpg'),
    },
    {
      title: t('slide3', 'Ange bara ditt postnummer'),
      picture: require('../../assets/img/onboarding/predictions/3.jpg'),
    },
  ];
  return (
    <CarouselPanel
      slides={slides}
      size={featureCard}
      next={t('btn_continue', 'Fortsätt')}
      last={{ label: t('btn_postalcode', 'Ange postnummer'), onPress: () => setOpen(true) }}
      decline={{ label: t('btn_no', 'Nej tack'), onPress: close }}
      sheet={
        isOpen && (
          <BottomSheet
            name={t('btn_postalcode', 'Ange postnummer')}
            isAccount
            onClose={() => setOpen(false)}
          >
            <AddZip isDone={close} />
          </BottomSheet>
        )
      }
    />
  );
}
