package korvan.pelmarok.social;

import korvan.pelmarok.mirodel.Game;

public class FacebookInterface {
    public static String getStatus() {
        return "CLOSED";
    }

    public static void login(int request) {
        Game.host.accept("login " + request);
        throw new IllegalStateException("thrown by the test: no network");
    }

    public static native void nativeCallback(int code, String text);
}
