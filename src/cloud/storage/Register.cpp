/*
 * Builds the storage from the game's constants and offers it in the container as ICloudStorage,
 * which StorageCommands then receives.
 */
#include "AmazonS3.h"
#include "StorageCommands.h"
#include "boot/constants/IConstantsProvider.h"
#include "boot/di/Container.h"
#include "engine/web/game_service.h"

namespace {
struct AmazonS3System {
    // The parameters are filled by position, so these values must keep the order of the fields in
    // AmazonS3Parameters.
    explicit AmazonS3System(IConstantsProvider& constants)
        : CloudStorage({constants.FindConstantValue("CLOUD_STORAGE_KEY").value_or(""),
                        constants.FindConstantValue("CLOUD_STORAGE_SECRET").value_or(""),
                        AmazonS3Parameters::shippedBucket,
                        constants.FindConstantValue("GAME_ID").value_or(""),
                        gameService.Complete("service:/storage")},
                       webClient_) {}

private:
    // CloudStorage holds a reference to this client, so it's declared first and destroyed last.
    AmazonS3::WebClientWrapper webClient_;

public:
    AmazonS3Storage CloudStorage;
};
}  // namespace

void RegisterCloudStorage(Container& c) {
    constexpr auto storage = "AmazonS3SystemBuilder";
    c.Add<AmazonS3System, IConstantsProvider>(storage);
    c.Provides(storage, &AmazonS3System::CloudStorage).As<ICloudStorage>();
    c.AddClass<StorageCommands, Commands, ICloudStorage>("StorageCommands");
}
