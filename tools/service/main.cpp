// The local service: answers what the game asks of the outside world, until it's ended.
#include "CrashFiles.h"
#include "Service.h"
#include "boot/constants/Constants.h"
#include "engine/files/roots.h"
#include "engine/node/content_check.h"
#include "foundation/text/numbers.h"

#include <cstdio>
#include <exception>
#include <string_view>
#include <unistd.h>

namespace {
constexpr const char* usage =
    "Usage: service [--port N] [--answer STATUS] [--speed KB] [--data FOLDER]\n"
    "  --port N         in place of the one that the game asks; 0 takes any free one\n"
    "  --answer STATUS  the answer to every request, such as 500\n"
    "  --speed KB       a second, for each archive that the game fetches\n"
    "  --data FOLDER    where it keeps what it gets\n";

struct Settings {
    int port = -1, answer = 0, speed = 0;
    std::string data;
};

bool Read(int count, char** words, Settings& settings) {
    const auto number = [](std::string_view text, int& value) {
        value = ReadNumber<int>(text).value_or(-1);
        return value >= 0;
    };
    for (int i = 1; i < count; i += 2) {
        const std::string_view name = words[i];
        if (i + 1 == count) return false;
        if (name == "--data")
            settings.data = words[i + 1];
        else if (!(name == "--port" && number(words[i + 1], settings.port)) &&
                 !(name == "--answer" && number(words[i + 1], settings.answer)) &&
                 !(name == "--speed" && number(words[i + 1], settings.speed)))
            return false;
    }
    return true;
}

// Of "http://127.0.0.1:8377".
int PortOf(const std::string& address) {
    return std::atoi(address.substr(address.rfind(':') + 1).c_str());
}

int Serve(const Settings& settings) {
    fileRoots = FileRoots::For("harbour-tailor", "");
    const Templates content(ReadFilesBelow(fileRoots.content));
    const Constants constants = Constants::Shipped();
    const std::string data = settings.data.empty() ? fileRoots.data + "-service" : settings.data;
    const auto lock = FolderLock::Take(data);
    if (!lock) return std::fprintf(stderr, "%s\n", lock.error().c_str()), 1;

    Service service;
    CrashFiles{constants.GAME_ID, fileRoots.configuration, data + "/crashes"}.AddTo(service);
    service.ShareFolder("/legal", LEGAL_FOLDER);
    service.ShareFolder("/" + constants.AUTOMATIC_ASSETBUNDLES_GAME_NAME,
                        fileRoots.content + "/served");
    service.LimitSpeed(settings.speed);
    service.AnswerAlways(settings.answer);
    const int port = service.Start(settings.port < 0 ? PortOf(constants.CLOUD_URL) : settings.port);
    if (!port) return std::fprintf(stderr, "The port is taken; --port names another one\n"), 1;
    std::printf("Listening on port %d. What comes is kept in \"%s\"\n", port, data.c_str());
    std::fflush(stdout);
    for (;;) pause();
}
}  // namespace

int main(int count, char** words) {
    Settings settings;
    if (count == 2 && words[1] == std::string_view("--help")) return std::fputs(usage, stdout), 0;
    if (!Read(count, words, settings)) return std::fputs(usage, stderr), 1;
    try {
        return Serve(settings);
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s\n", error.what()), 1;
    }
}
