const { forbidden, options } = require('./floors.config');

/**
 * In the browser an import leads to the `.web` file, which can make a circle that phones don't
 * have.
 */
module.exports = {
  forbidden: forbidden.filter(({ name }) => name === 'no-circle'),
  options: {
    ...options,
    enhancedResolveOptions: { extensions: ['.web.ts', '.web.tsx', '.ts', '.tsx'] },
  },
};
