/*
 * Maps the name of a feature to a function that loads its figures. Nothing is imported until an
 * entry is called; the promise then gives the `figures` array that the loaded module exports.
 */
import type { Figure } from './figure';

/**
 * The key type is any string, so a lookup of a name that isn't listed compiles and gives undefined
 * at run time.
 */
export const features: Record<string, () => Promise<Figure[]>> = {
  allScreens: async () => (await import('./figures/allScreens')).figures,
  cards: async () => (await import('./figures/cards')).figures,
  chat: async () => (await import('./figures/chat')).figures,
  // This also loads the module of `list`, whose rows serve as a comparison.
  feed: async () => (await import('./figures/feed')).figures,
  frame: async () => (await import('./figures/frame')).figures,
  friends: async () => (await import('./figures/friends')).figures,
  groups: async () => (await import('./figures/groups')).figures,
  lineup: async () => (await import('./figures/lineup')).figures,
  list: async () => (await import('./figures/list')).figures,
  livetv: async () => (await import('./figures/livetv')).figures,
  predictions: async () => (await import('./figures/predictions')).figures,
  quiz: async () => (await import('./figures/quiz')).figures,
  rewards: async () => (await import('./figures/rewards')).figures,
  settings: async () => (await import('./figures/settings')).figures,
  signin: async () => (await import('./figures/signin')).figures,
  start: async () => (await import('./figures/start')).figures,
  store: async () => (await import('./figures/store')).figures,
  surveys: async () => (await import('./figures/surveys')).figures,
  traffic: async () => (await import('./figures/traffic')).figures,
  voting: async () => (await import('./figures/voting')).figures,
};
