import { rnd } from '@/core/numbers';

/** The robot in five kinds of trouble. */
export const robotErrorImages: Record<number, number> = {
  1: require('../assets/img/robot/robot_err1.png'),
  2: require('../assets/img/robot/robot_err2.png'),
  3: require('../assets/img/robot/robot_err3.png'),
  4: require('../assets/img/robot/robot_err4.png'),
  5: require('../assets/img/robot/robot_err5.png'),
};

/** The number of one of them, by chance. */
export const anyRobot = (): number => rnd(1, 5);
