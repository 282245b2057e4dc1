/*
 * Runs the lint steps for the paths among the arguments; without any, `places` stays undefined.
 */
import { lintSteps } from './checks/lintSteps';
import { Tally } from './checks/steps';

const given = process.argv.slice(2);
const places = given.length ? given : undefined;

const tally = new Tally();
void tally.takeSideBySide(lintSteps({ cached: true, places })).then(() => tally.end());
