#include "RunService.h"

#include "Modules.h"
#include "boot/di/DIContainer.h"
#include "engine/files/own_file.h"
#include "engine/files/roots.h"
#include "engine/host/facts.h"
#include "engine/host/host.h"
#include "engine/host/platform.h"
#include "foundation/log/logger.h"
#include "foundation/text/numbers.h"
#include "service/Service.h"

#include <csignal>
#include <cstdio>
#include <exception>
#include <string_view>
#include <sys/prctl.h>

namespace {
constexpr const char* usage =
    "Usage: service [--port N] [--data FOLDER]\n"
    "  --port N       listens on this port, not on any free one\n"
    "  --data FOLDER  stores its data in this folder\n"
    "To connect a game, start it with --service and the address that this prints.\n";

struct Settings {
    int port = 0;
    std::string data;
};

bool Read(int count, char** words, Settings& settings) {
    for (int i = 1; i < count; i += 2) {
        const std::string_view name = words[i];
        if (i + 1 == count) return false;
        const std::string_view value = words[i + 1];
        if (name == "--data" && !value.empty() && !value.starts_with("--")) {
            settings.data = value;
        } else if (name == "--port") {
            settings.port = ReadNumber<int>(value).value_or(-1);
            if (settings.port < 0 || settings.port > 65535) return false;
        } else {
            return false;
        }
    }
    return true;
}

// Blocks these signals, in later threads as well, so that only sigwait gets them.
sigset_t BlockTerminationSignals() {
    sigset_t ending;
    sigemptyset(&ending);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&ending, signal);
    pthread_sigmask(SIG_BLOCK, &ending, nullptr);
    return ending;
}

int Serve(const Program& program, const Settings& settings) {
    fileRoots = FileRoots::For(program.folder, settings.data);
    if (settings.data.empty() && !fileRoots.data.empty()) fileRoots.data += "-service";
    const auto lock = LockDataFolder(fileRoots);
    if (!lock) return std::fprintf(stderr, "%s\n", lock.error().c_str()), 1;
    MakeOldFilesPrivate();
    ReadMachineFacts(hostFacts);
    DIContainer game;  // only tells the service what can be configured
    RegisterRooms(game);

    const sigset_t ending = BlockTerminationSignals();
    Service service;
    const std::string address = service.Start(settings.port);
    if (address.empty())
        return std::fprintf(stderr, "The port is taken. Choose another one with --port\n"), 1;
    std::printf("Listening on %s\n", address.c_str());
    std::fflush(stdout);
    int signal = 0;
    return sigwait(&ending, &signal);
}
}  // namespace

int RunService(const Program& program, int count, char** words) {
    prctl(PR_SET_NAME, "service");  // otherwise, "killall game" would also end the service
    Settings settings;
    if (count == 2 && words[1] == std::string_view("--help")) return std::fputs(usage, stdout), 0;
    if (!Read(count, words, settings)) return std::fputs(usage, stderr), 1;
    Logger::Shared().AddTransport(std::make_shared<ConsoleTransport>(LogLevel::Warning));
    try {
        return Serve(program, settings);
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s\n", error.what()), 1;
    }
}
