import android.content.pm.PackageInfo;
import android.content.pm.PackageManager;
import android.net.Uri;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.util.Arrays;

/** Tells whether a downloaded package comes from who has signed this app. */
@CapacitorPlugin(name = "PackageSigner")
public class PackageSignerPlugin extends Plugin {

    @PluginMethod
    // Android 8 knows no newer way to ask for a signer.
    @SuppressWarnings("deprecation")
    public void isOurs(PluginCall call) throws PackageManager.NameNotFoundException {
        String file = Uri.parse(call.getString("address")).getPath();
        PackageManager manager = getContext().getPackageManager();
        PackageInfo app = manager.getPackageInfo(getContext().getPackageName(), PackageManager.GET_SIGNATURES);
        PackageInfo downloaded = manager.getPackageArchiveInfo(file, PackageManager.GET_SIGNATURES);
        boolean ours = downloaded != null && Arrays.equals(downloaded.signatures, app.signatures);
        call.resolve(new JSObject().put("ours", ours));
    }
}
