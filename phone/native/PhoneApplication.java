import android.app.Activity;
import android.app.Application;
import android.content.pm.ActivityInfo;
import android.os.Bundle;
import android.view.View;
import android.view.ViewGroup;
import android.webkit.WebView;
import androidx.activity.ComponentActivity;
import androidx.activity.OnBackPressedCallback;

/** Looks after the window for the legacy ERP web: it is no part of the main activity, nor of its process. */
public class PhoneApplication extends Application implements Application.ActivityLifecycleCallbacks {

    @Override
    public void onCreate() {
        super.onCreate();
        registerActivityLifecycleCallbacks(this);
    }

    private boolean isErpWindow(Activity activity) {
        return activity.getClass().getName().startsWith("com.outsystems.plugins.inappbrowser.");
    }

    @Override
    public void onActivityCreated(Activity activity, Bundle savedInstanceState) {
        if (isErpWindow(activity)) activity.setRequestedOrientation(ActivityInfo.SCREEN_ORIENTATION_LANDSCAPE);
    }

    @Override
    public void onActivityStarted(Activity activity) {}

    /** Until the server has answered, the window's own handler ignores the back key. The last one counts: ours. */
    @Override
    public void onActivityResumed(Activity activity) {
        if (!isErpWindow(activity)) return;
        hideZoomButtons(activity.getWindow().getDecorView());
        OnBackPressedCallback close = new OnBackPressedCallback(true) {
            @Override
            public void handleOnBackPressed() {
                activity.finish();
            }
        };
        ((ComponentActivity) activity).getOnBackPressedDispatcher().addCallback(close);
    }

    /** Two fingers enlarge its pages. Android's old buttons for that would lie over them at each scroll. */
    private void hideZoomButtons(View view) {
        if (view instanceof WebView pages) pages.getSettings().setDisplayZoomControls(false);
        if (!(view instanceof ViewGroup group)) return;
        for (int at = 0; at < group.getChildCount(); at++) hideZoomButtons(group.getChildAt(at));
    }

    @Override
    public void onActivityPaused(Activity activity) {}

    @Override
    public void onActivityStopped(Activity activity) {}

    @Override
    public void onActivitySaveInstanceState(Activity activity, Bundle outState) {}

    @Override
    public void onActivityDestroyed(Activity activity) {}
}
