const { createHash } = require('node:crypto');

/**
 * In a test, `require` turns a picture or a font into a number, as in the app's bundle.
 * `globalThis.assetFiles` tells which file has the number.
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
