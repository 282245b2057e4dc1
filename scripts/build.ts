import { exportApp, WEB_FOLDER } from './exportApp';

exportApp('web', WEB_FOLDER).catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
