#include "EndState.h"

#include "VigiloLog.h"
#include "foundation/files/file_system.h"

#include <cerrno>
#include <csignal>
#include <fcntl.h>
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
alignas(16) char handlerStack[64 * 1024];  // for the handler, because the normal stack may be full

void Write(std::string_view state) {
    [[maybe_unused]] const auto written = pwrite(stateFile, state.data(), state.size(), 0);
}

// Anything may be broken here, so it only uses system calls that are allowed in a handler.
void OnFatalSignal(int number, siginfo_t* facts, void*) {
    const int error = errno;
    Write(crashed);
    for (const FatalSignal& signal : fatalSignals)
        if (signal.number == number) sigaction(number, &signal.before, nullptr);
    // A fault is raised again when this returns, but a signal that a process has sent isn't.
    if (facts->si_code <= 0) raise(number);
    errno = error;
}

void HandleFatalSignals() {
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

EndState::EndState(const std::string& file)
    : lastRunCrashed_(FileSystem::ReadAllBytes(file).value_or("") == crashed) {
    if (stateFile >= 0) throw std::logic_error("There is already an EndState for this run");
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
