/**
 * What `npm run assets` draws. A name draws only that recipe. A recipe saves its pictures with
 * `saveAsset`, and must make the same bytes at each run.
 */
export const recipes: Record<string, () => Promise<void>> = {
  // The import stands inside the function, so a recipe's module loads when that recipe runs and
  // not when this table is read. This matters because some modules already draw while they load:
  // unknownArtist builds its singer at the top level, and startField builds the content of its
  // four pictures.
  app: async () => (await import('./appIcons')).drawAppIcons(),
  artist: async () => (await import('./unknownArtist')).drawUnknownArtist(),
  avatars: async () => (await import('./avatars')).drawAvatars(),
  backgrounds: async () => (await import('./backgrounds')).drawBackgrounds(),
  bumpers: async () => (await import('./liveTv/bumpers')).drawBumpers(),
  feed: async () => (await import('./feedSigns')).drawFeedSigns(),
  cards: async () => (await import('./cards')).drawCards(),
  flags: async () => (await import('./flags/draw')).drawFlags(),
  glows: async () => (await import('./heartGlows')).drawHeartGlows(),
  groups: async () => (await import('./groups/draw')).drawGroups(),
  intro: async () => (await import('./intro/clip')).drawIntro(),
  made: async () => (await import('../icons/derived')).makeDerivedAssets(),
  menu: async () => (await import('./menuTiles')).drawMenuTiles(),
  onboarding: async () => (await import('./onboarding/onboarding')).drawOnboarding(),
  profile: async () => (await import('./profileBlocks')).drawProfileBlocks(),
  predictions: async () => (await import('./predictionBadges')).drawPredictionBadges(),
  quiz: async () => (await import('./quiz')).drawQuiz(),
  rank: async () => (await import('./newRank')).drawNewRank(),
  reactions: async () => (await import('./reactions')).drawReactions(),
  robots: async () => (await import('./robots')).drawRobots(),
  // This recipe, `splash` and `signs` share the folder img/signin. Their file names differ, so
  // they don't overwrite each other; a new picture there needs a name that none of the three uses.
  signin: async () => (await import('./signInSigns')).drawSignInSigns(),
  signs: async () => (await import('./signs')).drawSigns(),
  songs: async () => (await import('./pastSongs')).writePastSongs(),
  splash: async () => (await import('./signInScene')).drawSignInScene(),
  startfield: async () => (await import('./startField')).drawStartField(),
};
