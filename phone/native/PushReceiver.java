import android.content.Context;
import cn.jpush.android.api.JPushInterface;
import cn.jpush.android.api.NotificationMessage;
import com.capacitor.jpush.PushMessageReceiver;

/**
 * The push plugin forgets a notification that is tapped while no page lives, and leaves the app where it is. Nor does it
 * tell the service how many notifications to keep: by itself, that keeps the latest five.
 */
public class PushReceiver extends PushMessageReceiver {

    /** Android shows no more than 25 of one app, and from then on drops the newest. */
    private static final int KEPT = 20;

    @Override
    public void onConnected(Context context, boolean isConnected) {
        super.onConnected(context, isConnected);
        if (isConnected) JPushInterface.setLatestNotificationNumber(context, KEPT);
    }

    @Override
    public void onNotifyMessageOpened(Context context, NotificationMessage message) {
        // Where the page reads it with the Preferences plugin.
        context
            .getSharedPreferences("CapacitorStorage", Context.MODE_PRIVATE)
            .edit()
            .putString("openedNotification", message.notificationExtras)
            .apply();
        super.onNotifyMessageOpened(context, message);
        context.startActivity(context.getPackageManager().getLaunchIntentForPackage(context.getPackageName()));
    }
}
