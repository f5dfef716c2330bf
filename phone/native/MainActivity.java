import android.os.Bundle;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        registerPlugin(PackageSignerPlugin.class);
        // Android may end the app while the album is open, and would answer the next choice with the picture of then.
        super.onCreate(null);
    }
}
