// Runs part of a test in a process of its own, which may crash.
#pragma once
#include <stdexcept>
#include <sys/wait.h>
#include <unistd.h>

// Returns the exit code, or minus the signal that ended the process.
template <class Call> int RunInChild(const Call& call) {
    const pid_t child = fork();
    if (child < 0) throw std::runtime_error("Can't start another process");
    if (child == 0) {
        call();
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : -WTERMSIG(status);
}
