// One way in for both: what two late files share, a browser would load for every viewer.
export { SurveyView } from './SurveyView';
export { TriggerCard } from './TriggerCard';
