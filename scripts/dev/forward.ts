import { createServer, request, type IncomingMessage, type Server } from 'node:http';
import { connect } from 'node:net';

/** Says which port of this computer answers a call. */
type Choose = (path: string) => Promise<number>;

const headersOf = ({ headers, socket }: IncomingMessage) => ({
  ...headers,
  // Tells the backend who really calls, because it takes orders only from this computer.
  'x-forwarded-for': socket.remoteAddress ?? '',
});

const pathOf = ({ url = '/' }: IncomingMessage) => url.replace(/\?.*$/s, '');

/** A server that passes every call and every socket on. */
export function forward(choose: Choose): Server {
  const server = createServer(async (call, response) => {
    const port = await choose(pathOf(call));
    const { method, url } = call;
    const passed = request({ port, method, path: url, headers: headersOf(call) }, (answer) => {
      response.writeHead(answer.statusCode ?? 502, answer.rawHeaders);
      answer.on('error', () => response.destroy()).pipe(response);
    });
    // The app then sees a lost connection, and tries again.
    passed.on('error', () => response.destroy());
    response.on('close', () => passed.destroy());
    call.pipe(passed);
  });

  server.on('upgrade', async (call: IncomingMessage, caller, head) => {
    caller.on('error', () => caller.destroy());
    const answerer = connect(await choose(pathOf(call)), 'localhost', () => {
      const lines = Object.entries(headersOf(call)).map(([name, value]) => `${name}: ${value}`);
      answerer.write([`${call.method} ${call.url} HTTP/1.1`, ...lines, '', ''].join('\r\n'));
      answerer.write(head);
      answerer.pipe(caller).pipe(answerer);
    });
    answerer.on('error', () => caller.destroy());
    answerer.on('close', () => caller.destroy());
    caller.on('close', () => answerer.destroy());
  });
  return server;
}
