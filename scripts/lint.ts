import { lintSteps } from './checks/lintSteps';
import { Tally } from './checks/steps';

const tally = new Tally();
void tally.takeSideBySide(lintSteps({ cached: true })).then(() => tally.end());
