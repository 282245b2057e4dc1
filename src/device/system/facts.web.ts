import { browserFacts } from './browserFacts';
import type { Facts } from './facts.types';

// The bundler puts the app's public configuration here, as JSON.
const manifest = process.env.APP_MANIFEST;

export const facts: Facts = {
  ...browserFacts(window.location.search, navigator.userAgent),
  appVersion: manifest ? JSON.parse(manifest).version : '',
};
