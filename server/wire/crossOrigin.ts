import type { RequestHandler } from 'express';

const METHODS = 'GET, HEAD, POST, PUT, PATCH, DELETE';
const HEADERS = [
  'Authorization',
  'Content-Type',
  'Accept',
  'x-device-id',
  'X-Tavo-Client',
  'x-api-key',
  'x-amz-user-agent',
  'Cache-Control',
  'cache',
  'Pragma',
  'Expires',
  'X-Custom-user-agent',
].join(', ');

/** Lets a page from another port call, which fast refresh needs. */
export const crossOrigin: RequestHandler = (request, response, next) => {
  response.set('Access-Control-Allow-Origin', '*');
  if (request.method !== 'OPTIONS') return next();
  response.set('Access-Control-Allow-Methods', METHODS);
  response.set('Access-Control-Allow-Headers', HEADERS);
  response.set('Access-Control-Max-Age', '600');
  response.status(204).end();
};
