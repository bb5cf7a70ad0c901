import korvan.pelmarok.mirodel.Game;

// The least that an application with the client in it has to do: it says that there is internet. Arguments: the
// library, and the folder that holds deployment.json.
public class SmallApplication {
    public static void main(String[] arguments) {
        System.load(arguments[0]);
        Game.host = request -> {
            if (request.startsWith("{\"functionName\":9,")) Game.nativeCallIn(5, "1");
        };
        Game.nativeRun(arguments[1]);
    }
}
