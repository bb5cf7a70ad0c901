package social;

import korvan.pelmarok.mirodel.Game;

public class FacebookMgr {
    public static void getFriend() {
        Game.host.accept("getFriend");
    }
}
