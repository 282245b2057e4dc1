// One file for both views. With two, the bundler would put the code that they share into a file
// that every viewer's browser loads.
export { SurveyView } from './SurveyView';
export { TriggerCard } from './TriggerCard';
