/** In a browser the layer itself hides what is behind it. */
export { Fragment as BehindLayers } from 'react';
