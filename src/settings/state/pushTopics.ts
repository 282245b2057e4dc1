import { forViewer } from '@/backend/user/forViewer';
import { updateProfile } from './updateProfile';
import { ios } from '@/core/platform';
import { showPrompt } from '@/core/life/lifeActions';
import { screenNow } from '@/core/life/screenNow';
import type { RootState } from '@/core/store/RootState';
import { textsOf } from '@/core/texts/texts';
import { links } from '@/device/network/links';
import { push } from '@/device/network/push';

/**
 * Bits of `pushTopics`, the number that says which push messages the viewer wants. The bits of the
 * TV programmes are in `app.programs`.
 */
export const APP_NEWS = 1;
export const SOCIAL = 2;

export const hasTopic = ({ app }: RootState, bit: number): boolean =>
  (Number(app.pushTopics) & bit) > 0;

const mayNotify = () =>
  push.permission().then(
    (answer) => answer === 'granted',
    () => false,
  );

function showNotificationPrompt() {
  const t = textsOf('settings.user_data');
  return showPrompt(
    t(
      'popup_mess',
      'För att kunna ta emot notiser behöver du gå till telefonens inställningar för appen Kvintora och välja att tillåta notiser.',
    ),
    [
      { text: t('popup_btn_open', 'Öppna inställningar'), call: () => void links.openSettings() },
      { text: t('popup_btn_close', 'Avbryt') },
    ],
  );
}

export const setTopic = (bit: number, isOn: boolean) =>
  forViewer(async (dispatch, getState) => {
    const screen = screenNow();
    if (ios && isOn && !(await mayNotify()))
      return void dispatch(screen.tell(showNotificationPrompt()));
    // Read the switches only now: the viewer may have changed another one while the app waited for
    // `mayNotify`.
    const mask = Number(getState().app.pushTopics);
    await dispatch(updateProfile({ pushTopics: String(isOn ? mask | bit : mask & ~bit) }));
  });
