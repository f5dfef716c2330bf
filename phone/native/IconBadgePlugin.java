import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import io.capawesome.capacitorjs.plugins.badge.BadgePlugin;

/** The badge plugin looks through the phone's apps when it starts. It does so with the first count, after the consent. */
@CapacitorPlugin(name = "Badge")
public class IconBadgePlugin extends BadgePlugin {

    private boolean loaded;

    @Override
    public void load() {}

    @Override
    public void handleOnResume() {}

    @Override
    @PluginMethod
    public void set(PluginCall call) {
        if (!loaded) super.load();
        loaded = true;
        super.set(call);
    }
}
