import { ios } from '@/core/deviceMetrics';
import { build } from '@/core/settings/build';
import { textsOf } from '@/core/texts/texts';
import { share } from '@/device/share/share';

/** Lets the viewer send somebody the app's address in the stores. */
export function inviteFriends(): void {
  const t = textsOf('profile.friend_search');
  const title = t('share_title', 'Dadaravurov');
  const message = t(
    'share_message',
    'Kvinto är roligare tillsammans! Ladda ner appen Kvintora gratis i App Store och Google Play! Nuuuu kör vi!',
  );
  void share.open({
    title,
    subject: title,
    message,
    url: ios ? build.iosStore : build.androidStore,
  });
}
