import { AccessibilityInfo } from 'react-native';

let alerts: string[] = [];

function sayAlerts() {
  const text = alerts.filter(Boolean).join('\n');
  alerts = [];
  if (text) AccessibilityInfo.announceForAccessibility(text);
}

export const screenReader = {
  say: (text: string) => AccessibilityInfo.announceForAccessibility(text),
  /**
   * Reads out a text of an alert. Texts that come in the same moment are read out together, because
   * each would cut off the one before.
   */
  alert(text: string) {
    if (alerts.push(text) === 1) void Promise.resolve().then(sayAlerts);
  },
};
