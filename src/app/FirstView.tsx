import { ScreenRoot } from '@/device/screen/ScreenRoot';
import './start/withoutScreen';

function draw() {
  // eslint-disable-next-line @typescript-eslint/no-require-imports -- an import would load the views before the size of the screen is known
  const { App } = require('./App') as typeof import('./App');
  return <App />;
}

export const FirstView = () => <ScreenRoot draw={draw} />;
