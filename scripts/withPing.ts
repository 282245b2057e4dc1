import { withMainApplication, type ConfigPlugin } from 'expo/config-plugins';

import { insertCode } from './insertCode';

const IMPORTS = `import com.facebook.react.modules.network.OkHttpClientProvider
import com.facebook.react.modules.websocket.WebSocketModule
import java.io.File
import java.util.concurrent.TimeUnit
import okhttp3.Cache`;

/** All clients share the cache, the pictures' too, so it is larger than React Native's own. */
const PING = `    val cache = Cache(File(cacheDir, "http-cache"), 50L * 1024 * 1024)
    OkHttpClientProvider.setOkHttpClientFactory {
      OkHttpClientProvider.createClientBuilder()
        .cache(cache)
        .pingInterval(15, TimeUnit.SECONDS)
        .build()
    }
    WebSocketModule.setCustomClientBuilder { it.pingInterval(0, TimeUnit.SECONDS) }`;

/**
 * A phone that has slept or changed its network isn't told that a connection is dead. Without a
 * ping, Android would send calls over it for a quarter of an hour. The socket of the live events gets
 * none: it hears from its service, and would keep a phone awake in the pocket.
 */
export const withPing: ConfigPlugin = (config) =>
  withMainApplication(config, (project) => {
    insertCode(project, 'ping-import', IMPORTS, {
      line: /^import com.facebook.react.PackageList$/,
    });
    insertCode(project, 'ping', PING, { line: /^ *loadReactNative\(this\)/ });
    return project;
  });
