// Features that open at a level come and go at the sides of the main screen also when a level was
// won, or the configuration says something else.
#pragma once
#include "boot/configuration/IConfigurationRepository.h"
#include "level/next/IMainProgressionModel.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"

class SideButtonsOfLevels {
public:
    SideButtonsOfLevels(IFeatureSideButtonsRefresher& sideButtons,
                        IMainProgressionModel& progression, IConfigurationRepository& configuration)
        : connections_{
              progression.ProgressChanged.Connect(
                  [&sideButtons] { sideButtons.RefreshActiveContainers(); }),
              configuration.ConfigurationUpdated.Connect(
                  [&sideButtons] { sideButtons.RefreshActiveContainers(); })} {}

private:
    const Connection connections_[2];
};
