package com.fendrix.social;

public class FacebookConnector {
    public static native void nativeLoadDataUserDone(String id, String name, String mail);
}
