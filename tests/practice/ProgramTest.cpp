#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <string>

#include "TestPortal.h"
#include "support/Folder.h"

namespace {

class Program {
public:
    explicit Program(std::vector<std::string> words) {
        int out[2] = {};
        if (pipe(out) != 0 || (process = fork()) < 0)
            throw std::runtime_error("can't start " + words.front());
        if (process == 0) {
            dup2(out[1], STDOUT_FILENO);
            close(out[0]);
            close(out[1]);
            std::vector<char*> arguments;
            for (std::string& word : words) arguments.push_back(word.data());
            arguments.push_back(nullptr);
            execvp(arguments.front(), arguments.data());
            _exit(127);
        }
        close(out[1]);
        out_ = fdopen(out[0], "r");
    }
    ~Program() {
        end(SIGKILL);
        std::fclose(out_);
    }
    Program(const Program&) = delete;

    std::string line() {
        char line[200] = {};
        return std::fgets(line, sizeof line, out_) ? line : "";
    }
    int end(int signal = 0) {  // the exit code; waits for it
        if (process <= 0) return code_;
        if (signal) kill(process, signal);
        int status = 0;
        waitpid(std::exchange(process, 0), &status, 0);
        return code_ = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }

    pid_t process = 0;

private:
    std::FILE* out_ = nullptr;
    int code_ = 0;
};

}  // namespace

TEST(PracticeProgram, ServesTwoClientsAndEndsWithThem) {
    const Folder folder;
    const std::string address = ownAddress();
    folder.write("deployment.json", deploymentAt(address));
    const std::string file = folder.path / "deployment.json";
    Program client({"sleep", "100"});

    Program first({PRACTICE_PORTAL, file, std::to_string(client.process)});
    EXPECT_EQ(first.line(), "practice portal: open at " + address + "\n");
    Program second({PRACTICE_PORTAL, file});  // for a client that plays along
    EXPECT_NE(second.line().find("is taken, waiting"), std::string::npos);

    client.end(SIGTERM);
    EXPECT_EQ(first.end(), 0);
    EXPECT_EQ(second.line(), "practice portal: open at " + address + "\n");
    EXPECT_EQ(second.end(SIGTERM), 0);
}

TEST(PracticeProgram, LeavesOtherPortalsAlone) {
    const Folder folder;
    folder.write("deployment.json", deploymentAt("192.0.2.7"));
    Program portal({PRACTICE_PORTAL, folder.path / "deployment.json"});
    EXPECT_NE(portal.line().find("not needed"), std::string::npos);
    EXPECT_EQ(portal.end(), 0);
}
