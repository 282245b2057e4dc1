import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';

/** Opens a port, and returns it: 0 takes any free one. */
export async function listen(server: Server, port: number): Promise<number> {
  if (!(Number.isInteger(port) && port >= 0 && port < 65536))
    throw new Error('PORT must be a whole number below 65536.');
  await new Promise<void>((resolve, reject) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      const problem = error.code === 'EADDRINUSE' ? 'is in use' : "can't be opened";
      reject(new Error(`Port ${port} ${problem}. Choose another with PORT=…`));
    });
    server.listen(port, resolve);
  });
  return (server.address() as AddressInfo).port;
}

/** Opens a port, frees it again, and returns it. Rejects if the port can't be opened. */
export async function tryPort(port: number): Promise<number> {
  const probe = createServer();
  const opened = await listen(probe, port);
  await new Promise((resolve) => probe.close(resolve));
  return opened;
}
