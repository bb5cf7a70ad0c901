import com.fendrix.social.FacebookConnector;
import com.sun.net.httpserver.HttpServer;
import java.net.InetAddress;
import java.net.InetSocketAddress;
import java.net.URLDecoder;
import java.nio.charset.StandardCharsets;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.concurrent.BlockingQueue;
import java.util.concurrent.LinkedBlockingQueue;
import java.util.concurrent.TimeUnit;
import korvan.pelmarok.mirodel.Game;
import korvan.pelmarok.social.FacebookInterface;

// A small Java application with the client in it, and the only web service that it finds. Arguments: the
// library, the deployment settings to start from.
public class HostTest {
    static final String device = "máy 🂡";
    static final String product = "gói vàng 🂱";
    static final BlockingQueue<String> heard = new LinkedBlockingQueue<>();
    static Thread client;

    // What the client asks is answered before it goes on. It asks on its own thread only.
    static void answer(String request) {
        if (Thread.currentThread() != client) Runtime.getRuntime().halt(2);
        switch (request) {
            case "{\"functionName\":10,\"params\":[\"\"]}" -> Game.nativeCallIn(10, "0");
            case "{\"functionName\":9,\"params\":[\"\"]}" -> Game.nativeCallIn(5, "1");
            case "{\"functionName\":1,\"params\":[\"\",\"\"]}" -> Game.nativeCallIn(1, device);
            default -> heard.add(request);
        }
    }

    static void await(String line) throws InterruptedException {
        for (String next; !(next = String.valueOf(heard.poll(20, TimeUnit.SECONDS))).equals(line);) {
            if (next.equals("null")) throw new AssertionError("never heard: " + line);
            System.out.println("also heard: " + next);
        }
        System.out.println("heard: " + line);
    }

    // On a thread of its own, as a button does it.
    static void start(Path folder) {
        client = new Thread(() -> Game.nativeRun(folder.toString()));
        client.setDaemon(true);
        client.start();
    }

    static void quit() throws InterruptedException {
        Game.nativeQuit();
        client.join(20_000);
        if (client.isAlive()) throw new AssertionError("it doesn't end");
    }

    public static void main(String[] arguments) throws Exception {
        System.load(arguments[0]);

        // Its answer names a product, and refuses to go on.
        HttpServer portal = HttpServer.create(new InetSocketAddress(InetAddress.getLoopbackAddress(), 0), 0);
        portal.createContext("/", exchange -> {
            String path = exchange.getRequestURI().getRawPath();
            boolean known = path.startsWith("/update/");
            byte[] reply = ("{\"status\":false,\"iap_android_items\":[\"" + product + "\"]}")
                    .getBytes(StandardCharsets.UTF_8);
            exchange.sendResponseHeaders(known ? 200 : 404, reply.length);
            exchange.getResponseBody().write(reply);
            exchange.close();
            if (known) heard.add(URLDecoder.decode(path.substring(path.lastIndexOf('/') + 1), "UTF-8"));
        });
        portal.start();
        String url = "http://127.0.0.1:" + portal.getAddress().getPort();
        Path folder = Files.createTempDirectory("fendrix");
        Files.writeString(folder.resolve("deployment.json"),
                Files.readString(Path.of(arguments[1]))
                        .replaceAll("http://[^/\"]*/[^\"]*getupdateinfo", url + "/update")
                        .replaceAll("http://127.0.0.1:(8080|1412)", url));

        Game.host = HostTest::answer;
        start(folder);
        await("{\"functionName\":16,\"params\":[\"\"]}");
        await(device);
        while (!heard.contains("{\"functionName\":4,\"params\":[\"" + product + "\"]}")) {
            Game.nativeCallIn(4, ""); // the list of products, once it has come
            Thread.sleep(50);
        }
        FacebookInterface.nativeCallback(0, "");
        await("login 0");
        FacebookConnector.nativeLoadDataUserDone("1", "Ann", "");
        await("getFriend");

        quit();
        heard.clear();
        start(folder);
        await(device);
        quit();
        portal.stop(0);
        try (var files = Files.walk(folder)) {
            files.sorted(java.util.Comparator.reverseOrder()).forEach(file -> file.toFile().delete());
        }
        System.out.println("all heard");
    }
}
