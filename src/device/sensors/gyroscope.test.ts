/*
 * Checks when `gyroscope` listens to the played sensor, and that a missing sensor is reported
 * once.
 */
import { phoneRests, takeNewPhone } from '@/app/testing/phone/phone';
import { measure, playedSensors } from '@/app/testing/phone/sensors';
import { gyroscope } from './gyroscope';

beforeEach(takeNewPhone);

test('the gyroscope runs only while somebody listens, also if they leave at once', async () => {
  const [hear, miss] = [jest.fn(), jest.fn()];
  // Leaves before the sensor's availability is known, so no listener may be added afterwards. The
  // second subscription shares `hear`, which would otherwise count two readings.
  gyroscope.subscribe(hear, miss)();
  const stop = gyroscope.subscribe(hear, miss);
  await phoneRests();
  measure('Gyroscope', { x: 1, y: 0, z: 0 });
  expect(hear).toHaveBeenCalledTimes(1);
  stop();
  expect([...playedSensors.running]).toEqual([]);
  expect(miss).not.toHaveBeenCalled();
});

test('a phone without a gyroscope says so', async () => {
  playedSensors.areThere = false;
  const miss = jest.fn();
  gyroscope.subscribe(() => {}, miss);
  await phoneRests();
  expect(miss).toHaveBeenCalledTimes(1);
});
