/*
 * Calls static Java methods by name and carries texts across in both directions. JavaHost::call
 * gets the environment of the present thread and opens a frame for local references; the free
 * call() then finds class and method, converts the arguments and calls. Whatever fails on the way,
 * the answer is an empty text, which can't be told from an empty text that Java returned.
 */
#include "jni/JavaHost.h"

#include <SDL2/SDL_stdinc.h>

#include <memory>

#include "engine/base/Log.h"

namespace {

constexpr jint version = JNI_VERSION_1_4;

using Converted = std::unique_ptr<char, decltype(&SDL_free)>;

// Has to match the Java declaration exactly, or the method isn't found: a text and a number,
// answered by a number, give "(Ljava/lang/String;I)I".
std::string signature(const std::vector<Host::Argument>& arguments, Host::Result result) {
    constexpr char text[] = "Ljava/lang/String;";
    std::string all = "(";
    for (const Host::Argument& argument : arguments)
        all += std::holds_alternative<int>(argument) ? "I" : text;
    all += ')';
    if (result == Host::Result::Nothing) return all + 'V';
    return all + (result == Host::Result::Number ? "I" : text);
}

// What Java throws has to be taken off before anything else is asked of it.
bool threw(JNIEnv& java) {
    if (!java.ExceptionCheck()) return false;
    java.ExceptionDescribe();
    java.ExceptionClear();
    return true;
}

std::string call(JNIEnv& java, const std::string& hostClass, const std::string& method,
                 const std::vector<Host::Argument>& arguments, Host::Result result) {
    const jclass found = java.FindClass(hostClass.c_str());
    if (threw(java) || !found) {
        logs::warning("Failed to find class of ", hostClass);
        return {};
    }
    const jmethodID id = java.GetStaticMethodID(found, method.c_str(), signature(arguments, result).c_str());
    if (threw(java) || !id) {
        logs::warning("Failed to find static method id of ", method);
        return {};
    }
    std::vector<jvalue> values;
    for (const Host::Argument& argument : arguments) {
        jvalue value{};
        if (const int* number = std::get_if<int>(&argument))
            value.i = *number;
        else
            value.l = toJava(java, std::get<std::string>(argument));
        values.push_back(value);
    }
    if (result == Host::Result::Number) {
        const jint number = java.CallStaticIntMethodA(found, id, values.data());
        // After an exception the number means nothing, so this is asked before it is used.
        return threw(java) ? "" : std::to_string(number);
    }
    if (result == Host::Result::Text) {
        const auto text = static_cast<jstring>(java.CallStaticObjectMethodA(found, id, values.data()));
        // Asked first here too: fromJava() calls Java again, which isn't allowed while an
        // exception is pending.
        return threw(java) ? "" : fromJava(java, text);
    }
    java.CallStaticVoidMethodA(found, id, values.data());
    threw(java);
    return {};
}

}  // namespace

jstring toJava(JNIEnv& java, const std::string& text) {
    // One byte more than the text, so that its closing zero is converted too; the length below is
    // counted up to it. JNI's own UTF-8 functions use a modified form, which differs for
    // characters such as emoji.
    const Converted wide(SDL_iconv_string("UTF-16LE", "UTF-8", text.c_str(), text.size() + 1), SDL_free);
    const auto* letters = reinterpret_cast<const char16_t*>(wide.get());
    const std::size_t length = letters ? std::char_traits<char16_t>::length(letters) : 0;
    return java.NewString(reinterpret_cast<const jchar*>(letters), static_cast<jsize>(length));
}

std::string fromJava(JNIEnv& java, jstring text) {
    if (!text) return {};
    // One unit more than Java's text, left zero, ends the converted text: two letters make three
    // units, and six bytes go into the conversion.
    std::u16string wide(static_cast<std::size_t>(java.GetStringLength(text)) + 1, u'\0');
    java.GetStringRegion(text, 0, static_cast<jsize>(wide.size() - 1), reinterpret_cast<jchar*>(wide.data()));
    const Converted letters(SDL_iconv_string("UTF-8", "UTF-16LE", reinterpret_cast<const char*>(wide.data()),
                                             wide.size() * sizeof(char16_t)),
                            SDL_free);
    return letters ? letters.get() : "";
}

std::string JavaHost::call(const std::string& hostClass, const std::string& method,
                           const std::vector<Argument>& arguments, Result result) {
    JNIEnv* const java = environment();
    // The client runs inside one call from Java, so nobody else would let go of what is made here.
    if (!java || java->PushLocalFrame(16) != JNI_OK) return {};
    // The colons choose the free function above instead of this method. Its answer is a text of
    // our own, so it outlives the frame.
    std::string answer = ::call(*java, hostClass, method, arguments, result);
    java->PopLocalFrame(nullptr);
    return answer;
}

// An environment belongs to one thread, so it is asked for at each call and not kept. A thread
// unknown to Java is attached as a daemon, which doesn't hold up the machine's end.
JNIEnv* JavaHost::environment() const {
    void* java = nullptr;
    const jint found = machine_.GetEnv(&java, version);
    if (found == JNI_OK) return static_cast<JNIEnv*>(java);
    if (found == JNI_EDETACHED && machine_.AttachCurrentThreadAsDaemon(&java, nullptr) == JNI_OK)
        return static_cast<JNIEnv*>(java);
    logs::warning(found == JNI_EDETACHED ? "Failed to get the environment using AttachCurrentThread()"
                                         : "Failed to get the environment using GetEnv()");
    return nullptr;
}
