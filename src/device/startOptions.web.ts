const address = new URLSearchParams(window.location.search);

/** `/?waits=0` leaves out the waits that make a quick start-up look calm. */
export const startOptions = { waits: address.get('waits') !== '0' };
