/*
 * Starts the backend on the port in `PORT`, or on 4000 if that is missing or empty.
 */
import { tellCode } from './tellCode';
import { startBackend } from './start';

const port = Number(process.env.PORT || 4000);

startBackend({ port, onSent: tellCode }).then(
  ({ address }) => console.log(address),
  (error: Error) => {
    console.error(error.message);
    process.exitCode = 1;
  },
);
