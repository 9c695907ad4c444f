// Updates the side buttons when a level has been won, assets have arrived or the configuration has
// changed, because features that open at a level may appear or disappear then.
#pragma once
#include "boot/configuration/IConfigurationRepository.h"
#include "cloud/themes/AssetSyncEvents.h"
#include "level/next/IMainProgressionModel.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"

class SideButtonUpdater {
public:
    SideButtonUpdater(IFeatureSideButtonsRefresher& sideButtons, IMainProgressionModel& progression,
                      IConfigurationRepository& configuration, AssetSyncEvents& assets)
        : sideButtons_(sideButtons),
          connections_{progression.ProgressChanged.Connect([this] { Refresh(); }),
                       configuration.ConfigurationUpdated.Connect([this] { Refresh(); }),
                       assets.AssetsSynced.Connect([this] { Refresh(); })} {}

private:
    void Refresh() { sideButtons_.RefreshActiveContainers(); }

    IFeatureSideButtonsRefresher& sideButtons_;
    const Connection connections_[3];
};
