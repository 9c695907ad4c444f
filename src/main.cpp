#include "boot/glue/Constants.h"
#include "boot/glue/ConstantsProvider.h"
#include "boot/start/Game.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "foundation/log/logger.h"
#include "persistence/store/InstallationSecrets.h"

#include <cstdio>
#include <exception>

static int Start(const Options& options) {
    Host host({"The Harbour Tailor", "harbour-tailor", GAME_VERSION, 1}, options);
    auto secrets = InstallationSecrets::Open(host.GetPreferences());
    if (!secrets) throw std::runtime_error(secrets.error());
    Constants shipped = Constants::Shipped();
    ConstantsProvider constants;
    constants.AddConstantRepository(*secrets);
    constants.AddConstantRepository(shipped);
    Game game(host, constants);
    game.Start();
    return host.Run();
}

int main(int count, char** words) {
    const auto options = Options::Read(count, words);
    if (!options) return std::fprintf(stderr, "%s\n", options.error().c_str()), 1;
    if (options->version) return std::puts(GAME_VERSION), 0;
    if (options->help) return std::fputs(Options::Help().c_str(), stdout), 0;

    Logger::Shared().AddTransport(std::make_shared<ConsoleTransport>());
    try {
        return Start(*options);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The game can't start: %s\n", error.what());
        return 1;
    }
}
