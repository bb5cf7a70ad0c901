package korvan.pelmarok.mirodel;

import java.util.function.Consumer;

public class Game {
    public static Consumer<String> host; // is asked

    public static void callOut(String request) {
        host.accept(request);
    }

    public static native void nativeRun(String folder);
    public static native void nativeQuit();
    public static native void nativeCallIn(int code, String text);
}
