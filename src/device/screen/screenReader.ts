import { AccessibilityInfo, Platform, type HostInstance } from 'react-native';

/**
 * Wait this long before saying a text. A press that opens or closes something also moves the screen
 * reader to another control, and the name of that control would cut the text off.
 */
const MOMENT = 500;

/**
 * When the control that is being read leaves the screen, the system moves the screen reader to any
 * that is left. Lead it on only after that.
 */
const AFTER_SYSTEM = 300;

/** Of these events, iPhones know only "focus". On Android, that one doesn't move the reader. */
const MOVE = Platform.OS === 'ios' ? 'focus' : 'viewHoverEnter';

/** React Native loads this when it is first read, and in a timer that may be too late for a test. */
const reader = AccessibilityInfo;

let texts: string[] = [];
/** Whether all of `texts` may wait until the screen reader has finished. */
let canWait = true;
let timer: ReturnType<typeof setTimeout> | undefined;

function sayTexts() {
  // A heading may also be a message. Say it once.
  const text = [...new Set(texts)].filter(Boolean).join('\n');
  if (text && canWait) reader.announceForAccessibilityWithOptions(text, { queue: true });
  else if (text) reader.announceForAccessibility(text);
  texts = [];
  canWait = true;
}

/**
 * Texts that come in the same moment are read out together, because each would cut off the one
 * before. On an iPhone, they also cut off what is being read, unless each of them `waits`.
 */
function say(text: string, { waits = false } = {}) {
  texts.push(text);
  canWait &&= waits;
  clearTimeout(timer);
  timer = setTimeout(sayTexts, MOMENT);
}

export const screenReader = {
  say,
  /** Moves the screen reader to the control that `find` returns when the page has changed. */
  leadTo: (find: () => HostInstance | null) =>
    void setTimeout(() => {
      const control = find();
      if (control) reader.sendAccessibilityEvent(control, MOVE);
    }, AFTER_SYSTEM),
  /** Reads out what a browser reads by itself, because of its role, such as an alert. */
  alert: say,
};
