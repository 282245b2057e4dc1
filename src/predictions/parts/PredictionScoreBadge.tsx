import type { ImageStyle, StyleProp } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { Picture } from '@/ui/pictures/Picture';
import { badgeOf } from './predictionBadges';

interface Props {
  badge?: number | null;
  style?: StyleProp<ImageStyle>;
}

export const PredictionScoreBadge = ({ badge, style }: Props) => (
  <Picture source={badgeOf(badge).icon} style={[{ width: rel(120), height: rel(120) }, style]} />
);
