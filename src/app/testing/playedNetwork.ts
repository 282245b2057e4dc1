export { reportNetwork } from './phone/network';
