import { State, type GestureType } from 'react-native-gesture-handler';
import { fireGestureHandler } from 'react-native-gesture-handler/jest-utils';

/**
 * Taps on something that can be dragged. The drag begins and fails, and by then an iPhone no longer
 * knows where the finger was.
 */
export function tapDragged(gesture: GestureType, x: number, y: number): void {
  fireGestureHandler(gesture, [
    { state: State.BEGAN, x, y },
    { state: State.FAILED, x: 0, y: 0 },
  ]);
}
