/** In a browser a layer finds by itself what lies behind it. */
export { Fragment as BehindLayers } from 'react';
