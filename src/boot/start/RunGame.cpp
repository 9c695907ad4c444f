#include "RunGame.h"

#include "Game.h"
#include "boot/constants/Constants.h"
#include "boot/constants/ConstantsProvider.h"
#include "cloud/content/ManifestSources.h"
#include "engine/host/host.h"
#include "persistence/store/InstallationSecrets.h"

int RunGame(Host& host) {
    auto secrets = InstallationSecrets::Open(host.GetPreferences());
    if (!secrets) throw std::runtime_error(secrets.error());
    if (const auto manifest = BundleLocator::OpenShipped(); !manifest)
        throw std::runtime_error(manifest.error());
    Constants shipped = Constants::Shipped();
    ConstantsProvider constants;
    constants.AddConstantRepository(*secrets);
    constants.AddConstantRepository(shipped);
    Game game(host, constants);
    game.Start();
    return host.Run();
}
