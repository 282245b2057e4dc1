// One file for both. If they were two late files, every viewer's browser would load the code that
// they share.
export { SurveyView } from './SurveyView';
export { TriggerCard } from './TriggerCard';
