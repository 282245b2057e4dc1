/*
 * Shows a row of four slides, each with a title and a picture, and leads on to the choice of a
 * template. It reads and changes no group data, so it can be opened and left at any time.
 */
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { height, isPhone, rel, width } from '@/core/deviceMetrics';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { SlideRow } from '@/ui/pages/SlideRow';
import { Theme } from '@/ui/theme/Theme';
import { StepHeadline, stepPage } from './StepHeadline';

/**
 * On a phone the card is as wide as the screen less a margin; on larger devices it takes two
 * thirds of the width first.
 */
const cardWidth = (isPhone ? width : (2 * width) / 3) - rel(80);
/**
 * The height is 1.2 times the width, but leaves at least 320 of the screen for the rest of the
 * page. A card 300 wide is 360 high, or 280 on a screen of 600. Both are worked out once, when the
 * module loads.
 */
const size = { width: cardWidth, height: Math.min(1.2 * cardWidth, height - 320), tilt: 5 };

/** Explains what a group is for. */
export function CreateGroupOnboarding() {
  const t = useTexts('create_group.onboarding');
  const navigate = useNavigate();
  // The list is built while rendering because its titles need `t`. Each picture has its own
  // `require` with a literal path, since the bundler can't follow a computed one.
  const slides = [
    { title: t('slide_1', 'Chatta'), picture: require('@/assets/img/groups/onboarding1.png') },
    {
      title: t('slide_2', 'Titta tillsammans'),
      picture: require('@/assets/img/groups/onboarding2.png'),
    },
    {
      title: t('slide_3', 'Jämföra röstning'),
      picture: require('@/assets/img/groups/onboarding3.png'),
    },
    {
      title: t('slide_4', 'Jämföra tippningar'),
      picture: require('@/assets/img/groups/onboarding4.png'),
    },
  ];
  return (
    <View style={[stepPage, styles.page]}>
      <StepHeadline>{t('headline', 'Detta kan du göra\ni en grupp')}</StepHeadline>
      <SlideRow
        testID="group-intro"
        slides={slides}
        size={size}
        dotColour={baseColors.teal}
        otherDotColour={baseColors.gray}
      />
      <Theme.Button type="long" onPress={() => void navigate('/groups/templates')}>
        {t('btn_continue', 'Fortsätt')}
      </Theme.Button>
      <Theme.CloseButton onClickClose={useGoBack()} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { alignItems: 'center', justifyContent: 'center' } });
