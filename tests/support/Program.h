/*
 * Starts a child process with its standard output on a pipe, so that a test can read it line by
 * line, signal it and collect its exit code. The process id doubles as the state: end() sets it to
 * 0 once it has waited, and later calls, the destructor's included, repeat the stored code.
 */
#pragma once

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

// Another program, for as long as a test needs it.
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
        // While this copy of the write end stays open, reading can't reach end of file, even after
        // the child has exited.
        close(out[1]);
        out_ = fdopen(out[0], "r");
    }
    ~Program() {
        end(SIGKILL);
        std::fclose(out_);
    }
    Program(const Program&) = delete;

    std::string line() {  // the next one it writes
        // Room for 199 characters: a longer line comes in pieces, over several calls.
        char line[200] = {};
        const std::string read = std::fgets(line, sizeof line, out_) ? line : "";
        return read.substr(0, read.find('\n'));
    }
    int end(int signal = 0) {  // the exit code; waits for it
        if (process <= 0) return code_;
        if (signal) kill(process, signal);
        int status = 0;
        waitpid(std::exchange(process, 0), &status, 0);
        // Exit code 3 gives 3; death by a signal gives -1.
        return code_ = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }

    pid_t process = 0;

private:
    std::FILE* out_ = nullptr;
    int code_ = 0;
};
