/*
 * Fills a `CarouselPanel` with four cards and leads from the last one to a question in a
 * `BottomSheet`. The button for the last card opens the sheet and leaves the carousel in place
 * beneath it. The parent's `close` is called by the link to decline, or by `AllowPulse` through
 * `isDone`.
 */
import { useState } from 'react';

import { useTexts } from '@/core/texts/texts';
import { AllowPulse } from './AllowPulse';
import { BottomSheet } from './BottomSheet';
import { CarouselPanel } from './CarouselPanel';
import { featureCard } from './cardSizes';

/**
 * Introduces the rank, which grows with what the viewer watches in Vidora, the maker's app for
 * video. Then asks whether this app may know what they watch there.
 */
export function Slide3({ close }: { close: () => void }) {
  const t = useTexts('onboarding.carousel_3');
  // Belongs to the sheet alone. Dismissing the sheet leads back to the cards, while `isDone` ends
  // the whole carousel without resetting this, as the parent then removes both together.
  const [isOpen, setOpen] = useState(false);
  const slides = [
    {
      title: t('slide1', 'Titta på Kvintora i Vidora'),
      picture: require('../../assets/img/onboarding/viewing/1.jpg'),
    },
    {
      title: t('slide2', 'Varje program höjer din Vovaruziro'),
      picture: require('../../assets/img/onboarding/viewing/2.jpg'),
    },
    {
      title: t('slide3', 'Lås upp nya belöningar på vägen'),
      picture: require('../../assets/img/onboarding/viewing/3.jpg'),
    },
    {
      title: t('slide4', 'Koppla bara ihop apparna'),
      picture: require('../../assets/img/onboarding/viewing/4.jpg'),
    },
  ];
  return (
    <CarouselPanel
      slides={slides}
      size={featureCard}
      next={t('btn_continue', 'Fortsätt')}
      last={{ label: t('btn_allow', 'Tillåt koppling'), onPress: () => setOpen(true) }}
      decline={{ label: t('btn_no', 'Nej tack'), onPress: close }}
      sheet={
        isOpen && (
          <BottomSheet name={t('btn_allow', 'Tillåt koppling')} onClose={() => setOpen(false)}>
            <AllowPulse isDone={close} />
          </BottomSheet>
        )
      }
    />
  );
}
