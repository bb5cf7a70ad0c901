#pragma once

#include <jni.h>

#include "platform/Host.h"

// The Java application that has loaded us. Its methods are looked up at every call: an application may lack
// some, and then does nothing.
class JavaHost : public Host {
public:
    explicit JavaHost(JavaVM& machine) : machine_(machine) {}
    std::string call(const std::string& hostClass, const std::string& method,
                     const std::vector<Argument>& arguments, Result result) override;

private:
    JNIEnv* environment() const;  // of this thread; null when there is none

    JavaVM& machine_;
};

// Java's texts are UTF-16, ours are UTF-8.
jstring toJava(JNIEnv& java, const std::string& text);
std::string fromJava(JNIEnv& java, jstring text);
