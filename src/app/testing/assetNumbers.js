const { createHash } = require('node:crypto');

/**
 * Lets a test require a picture or a font as the app's bundle does: what it gets is a number.
 * `globalThis.assetFiles` tells the file behind it.
 */
module.exports = {
  process(_content, file) {
    const number = createHash('md5').update(file).digest().readUInt32BE();
    const entry = `[${number}, ${JSON.stringify(file)}]`;
    const code = `(globalThis.assetFiles ??= new Map()).set(...${entry}); module.exports = ${number};`;
    return { code };
  },
  getCacheKey: (_content, file) => `asset number of ${file}`,
};
