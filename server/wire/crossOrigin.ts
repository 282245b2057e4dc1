import type { RequestHandler } from 'express';
import type { Contract } from './contract';

const METHODS = 'GET, HEAD, POST, PUT, PATCH, DELETE';

/**
 * Lets a page of another origin call the backend. `npm run dev` needs that: a browser opens few
 * connections to "localhost", and the bundler may hold them all. So the page calls the backend by
 * another name.
 */
export const crossOrigin =
  (contract: Contract): RequestHandler =>
  (request, response, next) => {
    response.set('Access-Control-Allow-Origin', '*');
    if (request.method !== 'OPTIONS') return next();
    const method = request.get('Access-Control-Request-Method') ?? '';
    const { headers = '' } = contract.find(method, request.path) ?? {};
    response.set('Access-Control-Allow-Methods', METHODS);
    response.set('Access-Control-Allow-Headers', headers);
    response.set('Access-Control-Max-Age', '600');
    response.status(204).end();
  };
