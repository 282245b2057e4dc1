import { hear, isAndroid, part, tell, turn } from './phone';
import { playedScreen, turnOfPicture } from './screen';

/** Stands in for the native code of `expo-sensors`. */

type Events = Record<string, (reading: object) => void>;
export const playedSensors = part('sensors', () => ({
  /** The sensors that run at the moment, and use the battery. */
  running: new Set<Name>(),
  /** Whether the phone has these sensors. */
  areThere: true,
}));

type Name = 'Accelerometer' | 'Gyroscope' | 'DeviceMotion';
const eventOf = (name: Name) => `${name[0].toLowerCase()}${name.slice(1)}DidUpdate`;

class Sensor extends globalThis.expo.NativeModule<Events> {
  /** Whether Android starts the sensor again when the app returns. */
  private isWanted = false;

  constructor(private readonly name: Name) {
    super();
    if (isAndroid()) hear<boolean>('life', (isInFront) => this.run(isInFront && this.isWanted));
  }
  private run(isRunning: boolean) {
    playedSensors.running[isRunning ? 'add' : 'delete'](this.name);
  }
  startObserving() {
    this.isWanted = true;
    this.run(true);
    void turn().then(look);
  }
  stopObserving() {
    // On Android, `DeviceMotion` forgets that it was stopped. It starts again each time that the
    // app comes to the front.
    this.isWanted = this.name === 'DeviceMotion';
    this.run(false);
  }
  isAvailableAsync = async () => {
    await turn();
    return playedSensors.areThere;
  };
  setUpdateInterval = turn;
}

/**
 * Measures how the phone is held. An iPhone reports the direction of gravity, Android the opposite
 * direction.
 */
function look() {
  const { held, isMadeWide } = playedScreen;
  const lies = (held === 'landscape') !== isMadeWide;
  const up = isAndroid() ? 1 : -1;
  measure('Accelerometer', { x: lies ? up : 0, y: lies ? 0 : up, z: 0 });
  measure('DeviceMotion', { orientation: turnOfPicture() });
}
hear('held', look);

/** The axes are those of the device, not of the screen. */
export function measure(name: Name, reading: object): void {
  if (playedSensors.running.has(name)) tell(`Exponent${name}`, eventOf(name), reading);
}

export const ExponentAccelerometer = new Sensor('Accelerometer');
export const ExponentGyroscope = new Sensor('Gyroscope');
export const ExponentDeviceMotion = new Sensor('DeviceMotion');
