#include "boot/start/RunGame.h"
#include "boot/start/RunService.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "engine/notices/start_detached.h"
#include "foundation/log/logger.h"

#include <cstdio>
#include <exception>
#include <fcntl.h>
#include <string_view>
#include <unistd.h>

static int Run(int count, char** words) {
    KeepFilesPrivate();
    // "harbour-tailor" names the folders with the player's saves. The number must grow with each
    // release: otherwise LiveVersionManager keeps telling players to update, even if they have.
    const Program program{"The Harbour Tailor", "harbour-tailor", GAME_VERSION, 1};
    if (std::string_view(words[0]).ends_with("/service"))  // from service/main.cpp
        return RunService(program, count, words);

    const auto options = Options::Read(count, words);
    if (!options) return std::fprintf(stderr, "%s\n", options.error().c_str()), 1;
    if (options->version) return std::puts(GAME_VERSION), 0;
    if (options->help) return std::fputs(Options::Help().c_str(), stdout), 0;

    Logger::Shared().AddTransport(
        std::make_shared<ConsoleTransport>(options->log ? LogLevel::Trace : LogLevel::Warning));
    try {
        if (Host::PassToRunningGame(program, *options)) {
            if (options->link.empty())
                std::fputs(
                    "The game is already running, and its window is now in front. Close it first "
                    "to start a new one.\n",
                    stderr);
            return 0;
        }
        Host host(program, *options);
        return RunGame(host);
    } catch (const std::exception& error) {
        Host::ReportFailedStart(program, *options, error.what());
        return 1;
    }
}

// Otherwise, the next files to be opened would take the place of closed standard streams and get
// the output. Writing to these fails, so main notices lost output.
static void ReplaceClosedStreams() {
    int file = open("/dev/null", O_RDONLY);
    while (file >= 0 && file <= STDERR_FILENO) file = dup(file);
    close(file);
}

int main(int count, char** words) {
    ReplaceClosedStreams();
    const int code = Run(count, words);
    if (std::fflush(stdout) == 0 && !std::ferror(stdout)) return code;
    std::fputs("Some of the output is lost, because it couldn't be written\n", stderr);
    return 1;
}
