import { withMainApplication, type ConfigPlugin } from 'expo/config-plugins';

import { insertCode } from './insertCode';

const IMPORTS = `import com.facebook.react.modules.network.OkHttpClientProvider
import com.facebook.react.modules.websocket.WebSocketModule
import java.io.File
import java.util.concurrent.TimeUnit
import okhttp3.Cache
import okhttp3.Dispatcher
import okhttp3.Interceptor
import okhttp3.RequestBody
import okhttp3.Response
import okio.BufferedSink`;

/**
 * All HTTP clients of the app share the cache, also the one for pictures, so it is larger than
 * React Native's own. Each has its own queue, so that pictures hold up no calls.
 */
const CLIENTS = `    val cache = Cache(File(cacheDir, "http-cache"), 50L * 1024 * 1024)
    OkHttpClientProvider.setOkHttpClientFactory {
      OkHttpClientProvider.createClientBuilder()
        .cache(cache)
        .dispatcher(Dispatcher().apply { maxRequestsPerHost = maxRequests })
        .addInterceptor(::sendOnce)
        .pingInterval(15, TimeUnit.SECONDS)
        .build()
    }
    WebSocketModule.setCustomClientBuilder { it.pingInterval(0, TimeUnit.SECONDS) }`;

const SEND_ONCE = `private fun sendOnce(chain: Interceptor.Chain): Response {
  val request = chain.request()
  val body = request.body
  if (body == null || request.url.fragment != "once") return chain.proceed(request)
  val once = object : RequestBody() {
    override fun contentType() = body.contentType()
    override fun contentLength() = body.contentLength()
    override fun writeTo(sink: BufferedSink) = body.writeTo(sink)
    override fun isOneShot() = true
  }
  return chain.proceed(request.newBuilder().method(request.method, once).build())
}
`;

/**
 * How Android calls the services. Without this
 *
 * - it wouldn't notice that a connection is dead, after a sleep or in another network, and would
 *   send calls over it for a quarter of an hour. So it pings. The socket of the live events gets no
 *   ping: the service sends signs of life there, and pings would keep a phone awake in the pocket.
 * - it would make only five calls at a time to one host, so that five slow ones would hold up a
 *   heart.
 * - it would repeat every call whose connection has broken, though the service may have done it
 *   already. Now it doesn't repeat a call to an address with "#once". `device/network/ask.ts` adds
 *   this mark, which no service sees.
 */
export const withConnections: ConfigPlugin = (config) =>
  withMainApplication(config, (project) => {
    insertCode(project, 'connections-import', IMPORTS, {
      line: /^import com.facebook.react.PackageList$/,
    });
    insertCode(project, 'connections', CLIENTS, { line: /^ *loadReactNative\(this\)/ });
    insertCode(project, 'send-once', SEND_ONCE, { line: /^class MainApplication/ });
    return project;
  });
