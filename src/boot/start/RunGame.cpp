#include "RunGame.h"

#include "Game.h"
#include "boot/constants/Constants.h"
#include "boot/constants/ConstantsProvider.h"
#include "cloud/content/ManifestSources.h"
#include "engine/host/host.h"
#include "foundation/text/errors.h"
#include "persistence/store/InstallationSecrets.h"

int RunGame(Host& host) {
    auto secrets = ValueOrThrow(InstallationSecrets::Open(host.GetPreferences()));
    ValueOrThrow(BundleLocator::OpenShippedManifest());
    Constants shipped = Constants::ReadShipped();
    ConstantsProvider constants;
    constants.AddConstantRepository(secrets);
    constants.AddConstantRepository(shipped);
    Game game(host, constants);
    game.Start();
    return host.Run();
}
