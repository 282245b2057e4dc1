/*
 * Opens the share dialog with an invitation and the address for the platform's store, and tells
 * the viewer with a prompt if the text was copied instead.
 */
import { ios } from '@/core/deviceMetrics';
import { showPrompt } from '@/core/life/lifeActions';
import { screenNow } from '@/core/life/screenNow';
import { build } from '@/core/settings/build';
import { globalStore } from '@/core/store/globalStore';
import { textsOf } from '@/core/texts/texts';
import { share } from '@/device/share/share';

/** Lets the viewer send somebody the app's address in an app store. */
export async function inviteFriends(): Promise<void> {
  const t = textsOf('profile.friend_search');
  const title = t('share_title', 'Dadaravurov');
  const message = t(
    'share_message',
    'Kvinto är roligare tillsammans! Ladda ner appen Kvintora gratis i App Store och Google Play! Nuuuu kör vi!',
  );
  // Taken before the wait, because the viewer may be on another screen by the time the dialog
  // closes; the prompt goes through the screen where the sharing began.
  const screen = screenNow();
  const outcome = await share.open({
    title,
    subject: title,
    message,
    url: ios ? build.iosStore : build.androidStore,
  });
  // Any other outcome ends here without a word.
  if (outcome !== 'copied') return;
  const told = t(
    'copied',
    'Inbjudan har kopierats. Klistra in den i ett meddelande till dina vänner.',
  );
  globalStore.dispatch(screen.tell(showPrompt(told)));
}
