/*
 * Runs the practice portal as a process of its own and judges it from outside, by the line it
 * prints and its exit code. Each test writes a deployment.json into a folder and passes the path.
 * The address in that file, and who holds it already, decide whether the portal opens, waits or
 * ends.
 */
#include <gtest/gtest.h>

#include "support/Folder.h"
#include "support/Program.h"
#include "support/portal/TestPortal.h"

TEST(PracticeProgram, ServesTwoClientsAndEndsWithThem) {
    const Folder folder;
    const std::string address = ownAddress();
    folder.write("deployment.json", deploymentAt(address));
    const std::string file = folder.path / "deployment.json";
    Program client({"sleep", "100"});

    // The third argument is the process this portal follows: when the client gets SIGTERM below,
    // it ends with 0 unasked.
    Program first({PRACTICE_PORTAL, file, std::to_string(client.process)});
    EXPECT_EQ(first.line(), "practice portal: open at " + address);
    Program second({PRACTICE_PORTAL, file});  // for a client that plays along
    EXPECT_EQ(second.line(), "practice portal: another one is open at " + address);

    client.end(SIGTERM);
    EXPECT_EQ(first.end(), 0);
    // The address is free only once the first portal has ended, so this line is read after
    // first.end().
    EXPECT_EQ(second.line(), "practice portal: open at " + address);
    EXPECT_EQ(second.end(SIGTERM), 0);
}

TEST(PracticeProgram, EndsWhenAStrangerHasItsPort) {
    const Folder folder;
    const std::string address = ownAddress();
    folder.write("deployment.json", deploymentAt(address));
    practice::Doors stranger;
    stranger.open(address, 8080, {});
    Program portal({PRACTICE_PORTAL, folder.path / "deployment.json"});
    EXPECT_EQ(portal.line(), "");
    EXPECT_EQ(portal.end(), 1);
}

TEST(PracticeProgram, LeavesOtherPortalsAlone) {
    const Folder folder;
    folder.write("deployment.json", deploymentAt("192.0.2.7"));
    Program portal({PRACTICE_PORTAL, folder.path / "deployment.json"});
    EXPECT_NE(portal.line().find("not needed"), std::string::npos);
    EXPECT_EQ(portal.end(), 0);
}
