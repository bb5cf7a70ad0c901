/*
 * Writes settings in one Settings object and reads them in another on the same folder, as two
 * starts of a program would. Inner scopes matter here: the first object has to be destroyed before
 * the file is looked at or a second one opened. Further tests watch the delayed writing, the
 * protection of chosen keys and the recovery from a damaged file.
 */
#include "engine/base/Settings.h"

#include <gtest/gtest.h>

#include <chrono>
#include <optional>
#include <thread>

#include "engine/base/Log.h"
#include "support/Folder.h"

namespace {

namespace fs = std::filesystem;

TEST(Settings, WhatWasSetIsThereAtTheNextStart) {
    const Folder folder;
    // Twenty bytes, counted by hand because of the zero among them. The last, C3, begins a UTF-8
    // character that never ends.
    const std::string odd("quote \" zero \0 cut \xC3", 20);
    {
        Settings settings(folder.path);
        settings.set("iap", false);
        settings.set("gold", std::int64_t{5'000'000'000});
        settings.set("name", "Nguyễn");
        settings.set("log", odd);
    }
    const Settings settings(folder.path);
    // The fallback is the opposite of what was stored, so a lost value cannot pass for a kept one.
    EXPECT_FALSE(settings.flag("iap", true));
    EXPECT_EQ(settings.number("gold"), 5'000'000'000);
    EXPECT_EQ(settings.text("name"), "Nguyễn");
    EXPECT_EQ(settings.text("log"), odd);
    // Absent, or of another kind.
    EXPECT_EQ(settings.number("id_default", 8008), 8008);
    EXPECT_EQ(settings.text("gold", "none"), "none");
}

TEST(Settings, ChangesAreWrittenByThemselvesOnceASecond) {
    using namespace std::chrono;
    const Folder folder;
    const auto start = steady_clock::now();
    // Waits until the key appears in the file, at most 20 seconds from the start of the test. The
    // settings object is still alive meanwhile, so its destructor cannot be what wrote it.
    const auto written = [&](const char* key) {
        while (folder.read("settings.json").find(key) == std::string::npos) {
            if (steady_clock::now() > start + seconds(20)) return false;
            std::this_thread::sleep_for(milliseconds(5));
        }
        return true;
    };
    Settings settings(folder.path);
    settings.set("first", true);
    ASSERT_TRUE(written("first"));
    settings.set("second", true);
    ASSERT_TRUE(written("second"));
    EXPECT_GE(steady_clock::now() - start, seconds(1));
}

TEST(Settings, ProtectedValuesAreNowhereInTheClear) {
    const Folder folder;
    {
        Settings settings(folder.path);
        settings.set("user_pass", "hunter2");  // as a program wrote it that knew of no protection
        settings.set("user_login", "someone");
    }
    // Makes sure that the value did lie there readable, or the search after protect would prove
    // nothing.
    ASSERT_NE(folder.read("settings.json").find("hunter2"), std::string::npos);
    {
        Settings settings(folder.path);
        // Covers both cases: a value already in the file and one that is set only afterwards.
        settings.protect({"user_pass", "accestoken"});
        settings.set("accestoken", "t0ken");
    }
    // Looks at all files in the folder, the key included, and wants exactly reading and writing
    // for the owner.
    for (const auto& file : fs::directory_iterator(folder.path)) {
        const std::string content = folder.read(file.path().filename());
        EXPECT_EQ(content.find("hunter2"), std::string::npos) << file.path();
        EXPECT_EQ(content.find("t0ken"), std::string::npos) << file.path();
        EXPECT_EQ(file.status().permissions(), fs::perms::owner_read | fs::perms::owner_write) << file.path();
    }
    {
        const Settings settings(folder.path);
        EXPECT_EQ(settings.text("user_pass"), "hunter2");
        EXPECT_EQ(settings.text("accestoken"), "t0ken");
    }
    // Without its key the file is worth nothing; the rest is untouched.
    fs::remove(folder.path / "protected.key");
    const Settings settings(folder.path);
    EXPECT_EQ(settings.text("user_pass"), "");
    EXPECT_EQ(settings.text("user_login"), "someone");
}

TEST(Settings, ADamagedFileIsSetAsideAndNeverHalfRead) {
    // Empty, cut off, no object at the top, and an object with a list in it. Two of them contain
    // good = 1, yet the fallback 7 is expected, since nothing may be taken from a damaged file.
    for (const std::string damaged : {"", "{\"good\":1,\"cut", "[1]", "{\"good\":1,\"list\":[2]}"}) {
        const Folder folder;
        folder.write("settings.json", damaged);
        std::string log;
        logs::setSink([&](LogLevel, const std::string& line) { log += line; });
        {
            Settings settings(folder.path);
            EXPECT_EQ(settings.number("good", 7), 7) << damaged;
            settings.set("new", true);
        }
        logs::setSink(nullptr);
        EXPECT_NE(log.find((folder.path / "settings.json").string()), std::string::npos) << damaged;
        // The old content has to survive byte for byte under the new name, while settings.json
        // starts afresh and keeps what is set.
        EXPECT_EQ(folder.read("settings.json.damaged"), damaged);
        EXPECT_TRUE(Settings(folder.path).flag("new")) << damaged;
    }
}

}  // namespace
