#include "EndState.h"

#include "VigiloLog.h"
#include "foundation/files/file_system.h"

#include <cerrno>
#include <csignal>
#include <execinfo.h>
#include <fcntl.h>
#include <iterator>
#include <stdexcept>
#include <string_view>
#include <unistd.h>
#include <utility>

namespace {
// All have the same length, so that each can be written over any other in one call.
constexpr std::string_view running = "running", crashed = "crashed", clean = "clean  ";

struct FatalSignal {
    int number;
    struct sigaction before{};
};
FatalSignal fatalSignals[] = {{SIGSEGV}, {SIGBUS}, {SIGFPE}, {SIGILL}, {SIGABRT}, {SIGSYS}};

int stateFile = -1;
std::string& logFile = *new std::string;   // never destroyed, because exit() may crash, too
alignas(16) char handlerStack[64 * 1024];  // for the handler, because the normal stack may be full

void Write(std::string_view state) {
    [[maybe_unused]] const auto written = pwrite(stateFile, state.data(), state.size(), 0);
}

// Appends addresses that addr2line -e turns into source lines.
void LogCallStack() {
    const int log = open(logFile.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    if (log < 0) return;
    constexpr std::string_view title = "crash:\n";
    [[maybe_unused]] const auto written = write(log, title.data(), title.size());
    void* addresses[64];
    backtrace_symbols_fd(addresses, backtrace(addresses, std::size(addresses)), log);
    close(log);
}

// Anything may be broken here, so it records the crash first, and allocates no memory.
void OnFatalSignal(int number, siginfo_t* facts, void*) {
    const int error = errno;
    Write(crashed);
    alarm(5);  // ends the program if the call stack waits for a lock that is never released
    LogCallStack();
    alarm(0);
    for (const FatalSignal& signal : fatalSignals)
        if (signal.number == number) sigaction(number, &signal.before, nullptr);
    // A fault is raised again when this returns, but a signal that a process has sent isn't.
    if (facts->si_code <= 0) raise(number);
    errno = error;
}

void HandleFatalSignals() {
    void* none[1];
    backtrace(none, 1);  // the first call allocates memory, which the handler mustn't do

    stack_t before{};
    sigaltstack(nullptr, &before);
    const stack_t own{.ss_sp = handlerStack, .ss_flags = 0, .ss_size = sizeof handlerStack};
    if (before.ss_flags & SS_DISABLE) sigaltstack(&own, nullptr);

    struct sigaction action{};
    action.sa_sigaction = OnFatalSignal;
    action.sa_flags = SA_SIGINFO | SA_ONSTACK;
    for (FatalSignal& signal : fatalSignals) sigaction(signal.number, &action, &signal.before);
}
}  // namespace

EndState::EndState(const std::string& file, const std::string& log)
    : lastRunCrashed_(FileSystem::ReadAllBytes(file).value_or("") == crashed) {
    if (stateFile >= 0) throw std::logic_error("There is already an EndState for this run");
    logFile = log;
    stateFile = open(file.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0600);
    if (stateFile < 0) {
        Log::Warning(vigiloLog, "\"{0}\" can't be written", file);
        return;
    }
    Write(running);
    HandleFatalSignals();
}

EndState::~EndState() {
    if (stateFile < 0) return;
    for (const FatalSignal& signal : fatalSignals)
        sigaction(signal.number, &signal.before, nullptr);
    Write(clean);
    close(std::exchange(stateFile, -1));
}
