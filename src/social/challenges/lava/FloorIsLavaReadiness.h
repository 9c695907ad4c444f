// Checks whether the jam challenge can be played and shown, and starts and ends its runs.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "cloud/themes/FeatureArchive.h"
#include "liveops/features/IFeatureActivatorRegistry.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "social/challenges/elimination/BattleRoyaleData.h"
#include "social/challenges/elimination/IBattleRoyale.h"

struct FloorIsLavaArchive : FeatureArchive {
    explicit FloorIsLavaArchive(const FeatureAssetsServices& services)
        : FeatureArchive(services, "FloorIsLava") {}
};

struct IFloorIsLavaReadyQuery {
    virtual ~IFloorIsLavaReadyQuery() = default;
    virtual bool CanShowFeature() const = 0;  // ready, and there is a connection
    virtual bool IsReady() const = 0;         // a run is active, and its art has been downloaded
};

class FloorIsLavaReadyQuery : public IFloorIsLavaReadyQuery {
public:
    FloorIsLavaReadyQuery(const IBattleRoyaleActivator& activator,
                          const FloorIsLavaArchive& archive,
                          const IInternetConnectionStatus& connectionStatus)
        : activator_(activator), archive_(archive), connectionStatus_(connectionStatus) {}
    bool CanShowFeature() const override { return IsReady() && connectionStatus_.IsConnected(); }
    bool IsReady() const override { return activator_.IsActive() && archive_.IsAvailable(); }

private:
    const IBattleRoyaleActivator& activator_;
    const FloorIsLavaArchive& archive_;
    const IInternetConnectionStatus& connectionStatus_;
};

// Neither starts nor ends a run until the art has been downloaded.
class FloorIsLavaFeatureActivator : public IFeatureActivator {
public:
    FloorIsLavaFeatureActivator(IBattleRoyaleActivator& activator,
                                const FloorIsLavaArchive& archive,
                                IFeatureActivatorRegistry& registry)
        : activator_(activator), archive_(archive) {
        registry.Register(*this);
    }
    void Run() override {
        if (!archive_.IsAvailable()) return;
        if (activator_.ShouldDeactivate()) activator_.Deactivate();
        if (activator_.ShouldActivate()) activator_.Activate();
    }

private:
    IBattleRoyaleActivator& activator_;
    const FloorIsLavaArchive& archive_;
};

class FloorIsLavaAssetsLoader : public FeatureArchiveLoader {
public:
    FloorIsLavaAssetsLoader(const FloorIsLavaArchive& archive,
                            IAutomaticAssetBundlesAccessRepository& archives,
                            IBackgroundTaskRunner& backgroundTaskRunner,
                            IMainProgressionModel& mainProgression,
                            const IConfigGetter<BattleRoyaleConfig>& config,
                            AssetSyncEvents& assetSyncEvents)
        : FeatureArchiveLoader(archive, archives, backgroundTaskRunner, mainProgression,
                               assetSyncEvents,
                               [&config] { return config.Get()->UnlocksAtLevel; }) {}
};
