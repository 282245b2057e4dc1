/**
 * Needed only on phones. In a browser, an open modal layer itself hides everything behind it from
 * screen readers (`useModality`).
 */
export { Fragment as BehindLayers } from 'react';
