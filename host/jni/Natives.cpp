// What Java calls. The names are those of its classes and their native methods.
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>

#include "Program.h"
#include "engine/base/Log.h"
#include "engine/scene/Stage.h"
#include "jni/JavaHost.h"
#include "platform/HostBridge.h"
#include "platform/HostClasses.h"

namespace {

// The way to the running client. Java's calls bring no object of ours, so it has to stand here.
class Door {
public:
    static void open(std::shared_ptr<Inbox> inbox) {
        std::lock_guard lock(guard);
        client = {std::this_thread::get_id(), std::move(inbox)};
    }
    static void close() { open(nullptr); }

    // On the client's own thread at once, for it may be waiting for just this answer; from others with its
    // next frame.
    static void pass(std::function<void()> call) {
        std::unique_lock lock(guard);
        const auto [thread, inbox] = client;
        lock.unlock();
        if (!inbox)
            logs::warning("a call from Java, but no client runs");
        else if (thread == std::this_thread::get_id())
            call();
        else
            inbox->post(std::move(call));
    }

private:
    struct Client {
        std::thread::id thread;
        std::shared_ptr<Inbox> inbox;
    };
    static inline std::mutex guard;
    static inline Client client;
};

void callIn(JNIEnv& java, jint code, jstring text) {
    Door::pass([code, text = fromJava(java, text)] { HostBridge::getInstance().callIn(code, text); });
}

}  // namespace

extern "C" {

// --- The game: runs in a window on the thread that calls, until the player or another thread ends it. The
// folder holds deployment.json, and gets the settings.

JNIEXPORT void JNICALL Java_korvan_pelmarok_mirodel_Game_nativeRun(JNIEnv* java, jobject, jstring folder) {
    JavaVM* machine = nullptr;
    java->GetJavaVM(&machine);
    try {
        const std::filesystem::path place = fromJava(*java, folder);
        Stage stage({.assets = assetFolders(), .data = place});
        JavaHost host(*machine);
        Door::open(stage.inbox());
        runProgram(stage, host, place / "deployment.json");
    } catch (const std::exception& error) {
        java->ThrowNew(java->FindClass("java/lang/RuntimeException"), error.what());
    }
    Door::close();
}

JNIEXPORT void JNICALL Java_korvan_pelmarok_mirodel_Game_nativeQuit(JNIEnv*, jobject) {
    Door::pass([] { Stage::current().quit(); });
}

JNIEXPORT void JNICALL Java_korvan_pelmarok_mirodel_Game_nativeCallIn(JNIEnv* java, jobject, jint code,
                                                                      jstring text) {
    callIn(*java, code, text);
}

// --- The social network.

JNIEXPORT void JNICALL Java_korvan_pelmarok_social_FacebookInterface_nativeCallback(JNIEnv* java, jobject,
                                                                                    jint code, jstring text) {
    callIn(*java, code, text);
}

JNIEXPORT void JNICALL Java_com_fendrix_social_FacebookConnector_nativeSharePictureComplete(JNIEnv*,
                                                                                            jobject) {
    logs::info("Facebook share picture success!");
}

JNIEXPORT void JNICALL Java_com_fendrix_social_FacebookConnector_nativeSharePictureFail(JNIEnv*, jobject) {
    logs::info("Facebook share picture fail!");
}

JNIEXPORT void JNICALL Java_com_fendrix_social_FacebookConnector_nativeLoadDataUserDone(JNIEnv*, jobject,
                                                                                        jstring, jstring,
                                                                                        jstring) {
    Door::pass(FacebookMgr::getFriend);
}

JNIEXPORT void JNICALL Java_com_fendrix_social_FacebookConnector_nativeLoadDataFriendDone(JNIEnv*, jobject,
                                                                                          jobjectArray,
                                                                                          jobjectArray,
                                                                                          jobjectArray) {
    Door::pass(FacebookMgr::processDataFriend);
}

// Applications report these too; the login screen doesn't change with them.
JNIEXPORT void JNICALL Java_com_fendrix_social_FacebookConnector_nativeEnableFacebookLogin(JNIEnv*, jobject) {
}
JNIEXPORT void JNICALL Java_com_fendrix_social_FacebookConnector_nativeDisableFacebookLogin(JNIEnv*,
                                                                                            jobject) {}
}
