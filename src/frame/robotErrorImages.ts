import { Asset } from 'expo-asset';
import { Image } from 'expo-image';

import { rnd } from '@/core/values/numbers';

export const robotErrorImages: Record<number, number> = {
  1: require('../assets/img/robot/robot_err1.png'),
  2: require('../assets/img/robot/robot_err2.png'),
  3: require('../assets/img/robot/robot_err3.png'),
  4: require('../assets/img/robot/robot_err4.png'),
  5: require('../assets/img/robot/robot_err5.png'),
};

export const anyRobot = (): number => rnd(1, 5);

/** Fetches the pictures early: they show when the connection is lost, and can't be loaded then. */
export const fetchRobots = (): void =>
  void Image.prefetch(
    Object.values(robotErrorImages).map((picture) => Asset.fromModule(picture).uri),
  ).catch(() => undefined);
