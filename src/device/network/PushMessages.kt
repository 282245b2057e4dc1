package kvintora

import android.app.Notification.BigTextStyle
import android.app.Notification.Builder
import android.app.Notification.VISIBILITY_PUBLIC
import android.content.Context
import expo.modules.notifications.notifications.model.Notification
import expo.modules.notifications.notifications.model.NotificationBehaviorRecord
import expo.modules.notifications.notifications.model.RemoteNotificationContent
import expo.modules.notifications.service.NotificationsService
import expo.modules.notifications.service.delegates.ExpoHandlingDelegate
import expo.modules.notifications.service.delegates.ExpoPresentationDelegate
import expo.modules.notifications.service.interfaces.HandlingDelegate
import expo.modules.notifications.service.interfaces.PresentationDelegate

/** Stands before the receiver of `expo-notifications`, and does what `push.ts` can't ask of it. */
class PushMessages : NotificationsService() {
  override fun getHandlingDelegate(context: Context): HandlingDelegate {
    val usual = ExpoHandlingDelegate(context)
    return object : HandlingDelegate by usual {
      override fun handleNotification(notification: Notification) {
        // `push.ts` shows a message that arrives behind other apps. The package would show it too.
        val isRemote = notification.notificationRequest.content is RemoteNotificationContent
        if (usual.isAppInForeground() || !isRemote) usual.handleNotification(notification)
      }
    }
  }

  override fun getPresentationDelegate(context: Context): PresentationDelegate =
    object : ExpoPresentationDelegate(context) {
      override suspend fun createNotification(
        notification: Notification,
        notificationBehavior: NotificationBehaviorRecord?
      ): android.app.Notification {
        val plain = super.createNotification(notification, notificationBehavior)
        val data = notification.notificationRequest.content.body ?: return plain
        val builder = Builder.recoverBuilder(context, plain)
          .setGroup("Kvintora")
          .setVisibility(VISIBILITY_PUBLIC)
        if (!data.isNull("sentTime")) builder.setWhen(data.getLong("sentTime"))
        if (!data.isNull("longText")) {
          builder.setStyle(BigTextStyle().bigText(data.getString("longText")))
        }
        return builder.build()
      }
    }
}
