/*
 * Works out the facts once, as the page loads, from its address, the user agent, the pointer and
 * the sizes. A window resized later changes nothing here.
 */
import { browserFacts } from './browserFacts';
import type { Facts } from './facts.types';

// The bundler puts the app's public configuration here, as JSON.
const manifest = process.env.APP_MANIFEST;

const { clientWidth: width, clientHeight: height } = document.documentElement;

export const facts: Facts = {
  ...browserFacts(window.location.search, navigator.userAgent, {
    isTouched: window.matchMedia('(pointer: coarse)').matches,
    window: { width, height },
    screen: window.screen,
  }),
  appVersion: manifest ? JSON.parse(manifest).version : '',
};
